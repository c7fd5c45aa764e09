title   Cloud Nine

place   beach
noise   waves, goes on
music   tender
enter   Nemuri middle, gentle
Nemuri gentle: That one's too firm… that one drips… and that one snores~
You: You sort clouds?
Nemuri joyful, other: By how one sleeps on them. It takes years… one has to try them all~
You: And which is the best?
pause   1.5
Nemuri gentle, blushing: The small one. Beside the big one… It's only ever there on Thursdays.
You: It is Thursday.
Nemuri gentle, heart: Mm. You look tired. You can have it~
pause   2
You: (When I wake up, it is dark, and her jacket lies over me. She has been awake the whole time. I didn't know that she could.)
