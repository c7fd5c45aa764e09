title   The Ladder
guest   A girl

place   street
music   bright
You: (Six in the morning. On a ladder stands somebody with a bucket, and cleans the windows of the town hall.)
enter   Chiyori middle, gentle, other
You: Chiyori?
Chiyori surprised, surprise, shaking: You are mistaken! One is somebody else!
You: (From the top of the ladder she waves me away. Nobody else in the world waves like that.)
Chiyori sulking, blushing: Father has a bad back. Somebody must do the upper floors.
Chiyori gentle: When I was four, I thought he owned them all. He had the keys, and everything shone when he left.
pause   1
Chiyori sad: So I was a princess. Until I went to school, and they explained it to me.
You: And then?
Chiyori determined, usual: Then one decided to remain one!
music   tender
A girl: Mama! Mama, that's Princess Chiyori!
mood    Chiyori worried
pause   1
You: (She could hide behind the bucket. I see her look at it.)
Chiyori joyful, bowing: Good morning! One is polishing one's town! You may help with the lower ones!
pause   1.5
You: (By seven there are eleven children, and not one clean sleeve.)
Chiyori joyful, crying: Don't look. It's the vinegar.
