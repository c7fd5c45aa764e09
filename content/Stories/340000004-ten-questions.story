guest   The reporter
pair    Yomogi Beniko Chiyori

place   club room
music   cheeky
enter   First left
enter   Second right
The reporter: Ten questions! Number one: smile. …Oh. That was a note to myself.
Yomogi gentle: I do. Usually on the last page.
Chiyori joyful: Always! To the left! The left one is famous!
Beniko joyful, laughing: Hee hee! Only when somebody sits down~
The reporter: Number four. What do you do when a concert is over?
Yomogi gentle, other: I write down what was good. It takes all night.
Chiyori gentle, other: One waves until the last one is round the corner! And then a little longer!
Beniko gentle, other: I hide in the cloakroom~ Then I can hear them all asking where I am!
Yomogi worried, with Beniko: There are no questions two and three.
Beniko joyful, with Yomogi: Look in your shoe! No, the other one~
Chiyori joyful, with Yomogi: You may ask one how one spells "irresistible"!
Yomogi gentle, with Chiyori: With three I's. Every one of them is her.
Chiyori surprised, with Beniko: Who has put one's second best crown on the reporter?
Beniko gentle, with Chiyori: Shh! She's stopped shaking~
music   ends
mood    First gentle
mood    Second gentle
camera  closer, slowly
The reporter: Number ten. Is it… very bad, being new?
pause   1.5
You: (That isn't on her list. Today is her first day.)
music   tender
Yomogi gentle, usual: Yes. I hid behind page two. It is still there, if you need it.
Chiyori worried, usual, blushing: Dreadful! One curtsied to a fire extinguisher!
Beniko worried, usual, blushing: I vanished for three days! It doesn't help. Try staying~
camera  wide, slowly
pause   1
You: (She writes it all down, without looking at her hands. It's in the paper on Monday. The headline is "Smile".)
