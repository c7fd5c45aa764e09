title   Soup at Six

place   café
music   bright
enter   Kuko middle, joyful
Kuko joyful, note: Hello hello! Nine bowls, nine spoons! Yomogi's without onions, Nemuri's without noise!
move    Kuko far right, quickly
Kuko joyful: Who needs more bread? Who needs a hug?
You: (At six they all come. At half past they have all run off again. I've left my umbrella, so I go back.)

place   café
music   ends
enter   Kuko right, sad, other
pause   1
You: (She is standing at the stove, scraping out the pot with the ladle.)
Kuko surprised, usual, surprise, blushing: Oh! I'm only… tasting!
You: Kuko. There were nine bowls, and nine of us at the table. With me.
pause   1
Kuko worried, drop: Somebody has to carry! And you can't carry sitting down!
You: (I can't think of anything to say to that. So I take a towel.)
music   tender
noise   door opens
enter   Kazane far left, running, determined
Kazane determined, other: I'm not hungry! I'm here for the drying! Time me!
noise   door opens
enter   Nemuri near left, gentle
Nemuri gentle, other, sleep: Mm… it's the warmest room~
Kuko worried, other: But there's no soup left!
Nemuri gentle: We know~
You: (In the end there are ten of us in a kitchen for two. Rui has found an egg. Chiyori decrees that it be fried.)
mood    Kuko surprised, usual
pause   1
Kazane joyful, usual: Plate! Fork! Kuko! SIT!
move    Kuko down, slowly
pause   1.5
Kazane joyful: Eleven seconds! New record!
Kuko joyful, crying, heart: It tastes completely different sitting down!
