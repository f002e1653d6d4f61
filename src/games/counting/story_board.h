// Sums told as short stories. A child hears all of them before one comes again.
#pragma once

int nextStory(int count);  // the number of the next one, from 1
