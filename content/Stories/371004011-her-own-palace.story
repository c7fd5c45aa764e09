title   Her Own Palace
guest   The guard

place   palace
music   tender
enter   Chiyori middle, stage, joyful, other
Chiyori joyful: Behold the ballroom! Observe how it suits me!
The guard: We're closing in five minutes, miss. And please don't touch the…
mood    Chiyori worried, other
pause   1.2
act     Chiyori bowing
The guard: I do beg your pardon. Your Highness.
music   ends
mood    Chiyori surprised, usual
pause   1.5
You: (She has a perfect tear for moments like this. Left eye, slowly, down to the chin. She has shown it to all of us.)
Chiyori worried, blushing: He said it… I didn't even have to ask him…
pause   1
music   tender
Chiyori sad, crying, drop: Not THIS one! One has practised the other one! One's nose is running!
The guard: Take your time, Your Highness. I'll do the west wing first.
Chiyori joyful, crying, bowing: You may lend me your handkerchief. And you may have it back. Next year.
