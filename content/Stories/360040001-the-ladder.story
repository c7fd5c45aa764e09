title   The Ladder
guest   A man
guest   Her father
guest   A girl

place   street
music   bright
show    ladder middle, behind
ZoomImage ladder, 240, 240, 0
You: (Six in the morning. Somebody is up a ladder at the town hall, and a window squeaks.)
enter   Chiyori middle, surprised, other
MoveCharacter Chiyori, 0, 100, 0
Chiyori surprised: You have seen nothing! One is… inspecting the town hall!
You: With a bucket?
Chiyori determined: Naturally! One inspects thoroughly!
A man: Chiyori! You've missed the corner!
Chiyori worried, blushing: Yes, Papa!
pause   1
Chiyori sulking, blushing: That was the Lord Chamberlain.
You: (The Lord Chamberlain has her chin. One of his hands is on the ladder, the other on his aching back.)
Her father: You're from the theatre, aren't you? She says you'd all be lost without her.
music   ends
pause   1
You: (She looks down at me, and for once she decrees nothing at all.)
You: Hopelessly.
music   tender
Chiyori joyful, blushing: There, Papa! Naturally!
A girl: Mama! Up there! That's Princess Chiyori!
mood    Chiyori worried
pause   1
You: (She could duck behind the bucket. I see her look at it.)
pause   1
mood    Chiyori joyful, usual
MoveCharacter Chiyori, 0, 100, 0
act     Chiyori nodding
You: (Then she takes one hand off the ladder, and waves.)
You: I've always wondered where she got that wave.
Her father: From up there. One hand for the ladder, and one for me, so I can see that she's all right.
Chiyori joyful: You may hold the ladder, too! On the left! It wobbles on the left!
