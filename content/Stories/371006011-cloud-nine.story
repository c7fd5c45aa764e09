title   Cloud Nine

place   beach
noise   waves, goes on
music   tender
enter   Nemuri middle, gentle
Nemuri gentle: That one drips… and that one snores~
You: You've slept on them?
Nemuri joyful, other: Mm… somebody has to~
You: And which is the best?
pause   1.5
Nemuri gentle, blushing: The small cloud… behind the big one. I've never told anybody.
pause   1
Nemuri worried, usual: You look tired… I'll lend you my cloud. Just for today~
noise   ends

place   clouds, through white
enter   Nemuri left, gentle, other
pause   1.5
Nemuri gentle, sleep: Mm… leave the moon some room… sleep well~
pause   1.5

place   seaside, through black
look    evening
music   tender
noise   waves, goes on
enter   Nemuri right, gentle
You: (When I wake up, the sun is going down. Nemuri is keeping the seagulls off, with her eyes wide open.)
You: Haven't you slept?
Nemuri joyful, blushing: Mm… there was only room for one~
