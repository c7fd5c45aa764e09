title   A Crown for Everybody

place   hall
music   cheeky
enter   Chiyori middle, determined
enter   Kazane far left, determined
enter   Kuko far right, joyful
Chiyori determined, other: One decrees: today everybody is a princess!
Kazane joyful, jumping: First!
Kuko joyful, question: Do princesses bake?
Chiyori joyful, usual: Today they must! Here are your crowns! Cake tin! Cake tin! Sieve!

place   street
music   bright
noise   crowd, goes on
weather confetti
enter   Kazane left, joyful
enter   Kuko right, joyful
You: (By noon the whole town wears one. The clerk has a colander, and signs with "Her Grace".)
Kazane joyful, other: I've knighted nineteen dogs! In four minutes!
Kuko joyful, laughing: And I've abolished Monday! And everybody gets a bun!
You: Where is Chiyori?
noise   ends
music   ends
mood    Kazane surprised
mood    Kuko worried, other
pause   1.5

place   hall
enter   Chiyori middle, sad, other
pause   1
You: (She is sitting on the third chair from the left. Nobody has asked her for anything since nine o'clock.)
Chiyori sad: They are all so good at it. The baker has a better wave than one has oneself.
noise   running
enter   Kuko far right, running, worried
Kuko worried: There you are! Four hundred people are standing in the street with a bun in their hand!
Chiyori sulking: Then let them eat!
Kuko worried, shaking: But they DON'T! Nobody's told them "You may"!
mood    Chiyori surprised
noise   running
enter   Kazane far left, running, determined
Kazane determined: The parade's stuck! They're all waving! There's nobody left to wave AT!
pause   1.5
music   tender
Chiyori surprised, blushing: Nobody? Not one single subject?
Kazane determined, other: I've counted! Twice! Will you RUN?
pause   1
Chiyori joyful, usual, crying: A princess does not run! You may carry me!
music   bright
noise   cheer
still   parade
Chiyori joyful: You MAY!
You: (Four hundred people bite into their buns at the same moment. Then they wave.)
