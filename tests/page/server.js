// A plain static server, as any host is one: node server.js FOLDER PORT
const http = require('http'), fs = require('fs'), path = require('path');
const types = {html: 'text/html', js: 'text/javascript', wasm: 'application/wasm', json: 'application/json', svg: 'image/svg+xml'};
const [folder, port] = process.argv.slice(2);
http.createServer((request, response) => {
    let name = decodeURIComponent(request.url.split('?')[0]);
    if (name.endsWith('/')) name += 'index.html';
    fs.readFile(path.join(folder, path.normalize(name)), (error, content) => {
        response.writeHead(error ? 404 : 200, {'Content-Type': types[name.split('.').pop()] ?? 'application/octet-stream'});
        response.end(content);
    });
}).listen(port, '127.0.0.1');
