title   It Was Me
guest   The man at the till

place   carnival
music   cheeky
noise   crowd, goes on
enter   Beniko middle, joyful
The man at the till: The first prize is gone! The bear! He's two metres tall!
You: (Everybody looks at Beniko. It has become a habit.)
Beniko joyful, laughing: Hee hee! It was me!
You: (That was too quick. She likes to be asked three times.) He'd never fit into your wardrobe.
noise   ends
music   ends
Beniko surprised, other, drop: Shh! And don't look behind the big wheel!
pause   1

place   carnival
music   tender
enter   Beniko left, gentle
You: (Two very small sandals are sticking out from behind the bear. Whoever is in them has fallen asleep.)
Beniko worried: She lost sight of her mum at the bumper cars. She said she wasn't lost, she was HIDING. I know that one.
Beniko gentle, other: So I've told the lady at the gate, and laid a trail from there. Eleven notes. The last one says "Hot".
noise   running
pause   1
You: (A woman comes round the corner, out of breath, with eleven notes in her hand.)
pause   1.5
The man at the till: So it wasn't you.
Beniko sulking, usual, blushing: It WAS me! Ask anybody!
You: I don't believe you.
pause   1.5
Beniko joyful, laughing: Hee hee… what gave me away~
