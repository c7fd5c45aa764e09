title   A Crown for Everybody

place   hall
music   cheeky
enter   Chiyori middle, determined
enter   Kuko far left, joyful
enter   Kazane far right, determined
Chiyori determined, other: One decrees: today everybody is a princess!
Kazane joyful, jumping: First!
Kuko joyful, question: Do princesses bake?
Chiyori joyful: Today they do! Here are your crowns! Cake tin, cake tin, sieve!
place   street
music   bright
You: (By noon the whole town is wearing one. The clerk has a colander. The barber takes bets on who will be queen.)
enter   Kazane left, joyful
enter   Kuko right, joyful
Kazane joyful: I've knighted nineteen dogs! In four minutes!
Kuko joyful, laughing: And I've abolished Monday!
You: Where is Chiyori?
mood    Kazane surprised
mood    Kuko worried
pause   1
place   hall
music   ends
enter   Chiyori middle, sad, usual
You: (She is sitting on the third chair from the left. Nobody has asked her for anything since nine o'clock.)
Chiyori sad: They're all so good at it. Nobody needs one who shows them how.
music   tender
enter   Kuko right, worried, other
Kuko gentle: We don't need a princess who shows us how. We need the one who had the idea!
noise   running
enter   Kazane far left, running, determined
Kazane determined: They won't start the parade! They say somebody has to wave!
pause   1.5
Chiyori surprised, crying: All of them can wave!
Kazane joyful: Not like that! I've timed it!
Chiyori joyful, blushing, bowing: Then you may carry my colander!
music   bright
noise   cheer
still   parade
You: (She waves last, and as if nobody had ever waved before. Then the whole town does it like that.)
