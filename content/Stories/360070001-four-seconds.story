title   Four Seconds

place   sports field
music   bright
noise   running
enter   Kazane middle, running, determined
Kazane determined: You're late! Here's the watch! When I cross the line, press!
You: (Half past five. Apart from us only the snails are up.)
You: Against whom are you running?
Kazane joyful, other: Against Mei! Lane two!
You: (In lane two there is nobody.)
music   ends
pause   1
Kazane sad: The town finals. She was four seconds faster. Then she moved away. I never got to say "again".
Kazane determined, usual: So I say it every morning!
noise   running
leave   Kazane, running
pause   1
You: (She flies. At the last bend she looks to the side, into the empty lane, and laughs. I forget the watch.)
noise   running
enter   Kazane middle, running, joyful
Kazane joyful, jumping: Well? Well? How much?
You: I… didn't stop it.
pause   1.5
Kazane surprised, surprise: What?
You: You looked as if you were running with somebody. I was watching that.
music   tender
Kazane worried, other, blushing: …
Kazane joyful: Then that's the first time I haven't lost. Take off your jacket. Lane two is free.
