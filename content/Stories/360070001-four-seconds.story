title   Four Seconds

place   sports field
music   bright
noise   running
enter   Kazane left, running, determined
Kazane determined: Half past five! You're late! Take the watch!
show    watch right
Kazane joyful, other: Lane one: me! Lane two: Mei! When I'm over the line, press!
hide    watch
You: (There is nobody in lane two. There is dew on it.)
You: Is she fast?
Kazane joyful, nodding: Four seconds faster than me! Every time!
You: And where is she?
music   ends
pause   1
Kazane worried: Moved away! I ran after the bus to shout "again"! The bus was faster!
Kazane determined, usual: On your marks!
noise   running
leave   Kazane, running
music   bright
show    watch
act     watch shaking
You: (She flies. On the last bend she looks across into the empty lane, and laughs at somebody.)
hide    watch
noise   running
enter   Kazane left, running, joyful
Kazane joyful, jumping: Well? Well? WELL?
You: I forgot to press.
music   ends
Kazane surprised, surprise: You FORGOT?
pause   1.5
Kazane surprised, other: Then… she hasn't won.
pause   1
music   cheeky
Kazane determined, usual: You! Shoes tied? Lane two!
noise   running
leave   Kazane, running
pause   1.5
enter   Kazane right, gentle
You: (I cross the line forty-one seconds after her. She is standing there. She has actually waited.)
music   tender
Kazane joyful, crying, jumping: Again!
