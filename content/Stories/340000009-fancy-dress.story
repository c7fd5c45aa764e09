guest   The curator
guest   The armour
pair    Chiyori Kazane Beniko Hinori

place   palace
music   cheeky
look    evening
enter   First left
enter   Second right
The curator: Tonight everybody comes as a work of art! And what are you?
Chiyori joyful: Oneself! One did not have to change!
Kazane determined: A discus thrower! Hold this! No! DUCK!
Beniko joyful, laughing: An empty frame! Guess who's in it~
Hinori joyful, jumping: A map! Please don't read me!
The curator: Splendid. One thing, though. We own one suit of armour, and tonight I've counted two.
Chiyori sulking, other: The one on the left did not bow!
Kazane surprised, other: The left one has a pulse! Ninety! Iron doesn't do ninety!
Beniko joyful, other: The left one's not blinking on purpose! I know that trick~
Hinori surprised, other: The left one's lost! You can tell by the knees!
Kazane determined, with Chiyori: I'll knock!
Chiyori sulking, with Kazane: One does not knock on a knight! One rings!
Chiyori surprised, with Beniko: Beniko! The queen has a moustache!
Beniko joyful, with Chiyori: The king likes it~
Hinori joyful, with Chiyori: Do princesses dance with tins?
Chiyori gentle, with Hinori: With tins above all!
Kazane joyful, with Beniko: Found you in four seconds! You were the vase!
Beniko sulking, with Kazane: I was the vase YESTERDAY!
Hinori worried, with Kazane: I've been through Egypt three times!
Kazane determined, with Hinori: I know! I lapped you at the mummies!
Beniko joyful, with Hinori: Hee hee! I've turned all the arrows round~
Hinori surprised, with Beniko: So THAT'S why I found it at once!
music   ends
mood    First surprised
mood    Second surprised
The armour: Excuse me. I've been standing here since seven. I don't know how one joins in.
pause   1.5
You: (It's a very small voice for so much iron.)
music   bright
Chiyori joyful, usual, bowing: Sir Tin! You may have this dance! And all the others!
Kazane joyful, usual: Left leg! Right leg! You're rusty! Again!
Beniko joyful, usual, heart: You hid better than me! NOBODY does that! Come on!
Hinori joyful, usual, jumping: You just run into the middle! I'll show you! It's over… somewhere!
noise   thud
pause   0.6
noise   thud
act     First jumping
act     Second jumping
weather confetti, behind
You: (It sounds like a kitchen falling downstairs. He doesn't leave out a single dance.)
