// What is said of something that was just written.
#pragma once

enum class Verdict { Unfinished, Wrong, Right };
