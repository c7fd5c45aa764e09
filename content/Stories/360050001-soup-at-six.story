title   Soup at Six

place   café
music   bright
enter   Kuko middle, joyful
Kuko joyful, note: Hello hello! Nine bowls, nine spoons! Yomogi's without onions, Nemuri's without noise!
You: (At six they all come. At half past they have all run off again. I've forgotten my umbrella, so I go back.)
place   street, night
pause   1
place   café
music   tender
enter   Kuko right, sad, other
You: (She is sitting in the kitchen with the pot on her knees, and eats what is left, with the ladle.)
Kuko surprised, usual, surprise, blushing: Oh! I'm only… tasting!
You: Haven't you eaten with us?
Kuko worried: I was carrying things. There's always something to carry.
pause   1
Kuko sad, drop: At home we had a long table. Then a shorter one. At the end I laid one place, and it was quicker to stand.
You: (I don't know what to say to that. So I take a towel.)
noise   door opens
enter   Kazane far left, determined
Kazane determined, other: I'm not hungry! I only came to dry! I'm fast at it!
enter   Nemuri left, gentle
Nemuri gentle, other, sleep: Mm… it's the warmest room~
Kuko worried: But there's no soup left!
Nemuri gentle: We know~
pause   1.5
You: (In the end there are ten of us in a kitchen for two. Somebody has laid a place for her. She keeps getting up.)
Kazane joyful, usual: Sit! That was eleven seconds! New record!
Kuko joyful, crying, heart: It tastes different when you're sitting!
