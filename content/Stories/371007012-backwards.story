title   Backwards
guest   The boy

place   sports field
music   bright
noise   running
enter   Kazane left, running, determined
Kazane determined, jumping: Rematch! He's seven! He's had a week to train! So have I!
You: (The boy is here already. He has brought his sister. She is four, and has her shoes on the wrong feet.)
The boy: I can't race you today. She wants to run a whole lap.
Kazane sulking, other, anger: A lap? In THOSE shoes? We'll be standing here until…
music   ends
mood    Kazane surprised
pause   1
You: (He has turned round. He runs in front of her, backwards, so that she has a face to run to.)
pause   2
music   tender
Kazane surprised, blushing: Who taught him that?
You: Somebody who can't count to fifty.
pause   1.5
You: (It takes nineteen minutes. Kazane is holding the watch. She has forgotten to press it.)
The boy: She's… overtaking… me!
noise   cheer
Kazane joyful, usual, crying, jumping: First: her! Second: him! Then I'm THIRD! I've never been third! New record!
