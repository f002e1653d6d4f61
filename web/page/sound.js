// Plays for src/platform/web/sound_card.cpp. Browsers allow no sound before the first touch.
{
let speaker, piece = '', music;
const sounds = {};
const sound = name => sounds[name] ??= Module.bring(`/assets/sounds/${name}.ogg`)
    .then(bytes => speaker.decodeAudioData(bytes.slice().buffer))
    .catch(error => {
        delete sounds[name];  // the network may come back
        throw error;
    });

async function start(name, volume, loop) {
    const source = speaker.createBufferSource(), loudness = speaker.createGain();
    source.buffer = await sound(name);
    source.loop = loop;
    loudness.gain.value = volume;
    source.connect(loudness).connect(speaker.destination);
    source.start();
    return {source, loudness};
}
const quiet = error => console.log('No sound: ' + error);  // Safari before 18.4 knows no Ogg

Module.play = (name, volume) => speaker && start(name, volume, false).catch(quiet);

Module.playMusic = async (name, fade) => {
    piece = name;
    if (!speaker) return;
    const before = music, now = music = name ? start(name, 0, true).catch(quiet) : null;
    const old = await before, fresh = await now, end = speaker.currentTime + fade;
    for (const [part, volume] of [[old, 0], [fresh, 1]]) {
        part?.loudness.gain.setValueAtTime(part.loudness.gain.value, speaker.currentTime);
        part?.loudness.gain.linearRampToValueAtTime(volume, end);
    }
    old?.source.stop(end);
};

const follow = () => document.hidden || Module.isAsleep ? speaker?.suspend() : speaker?.resume();
document.addEventListener('visibilitychange', follow);
Module.silence = follow;

for (const touch of ['pointerup', 'keydown'])
    addEventListener(touch, () => {
        if (speaker?.state == 'suspended') follow();  // not every key allows it: Escape doesn't
        if (speaker) return;
        speaker = new AudioContext();
        Module.playMusic(piece, 1);
    });
}
