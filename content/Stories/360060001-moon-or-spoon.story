title   Moon or Spoon

place   club room
music   night
enter   Nemuri left, gentle
show    note right
Nemuri gentle, sleep: I wrote a song in the night… can you read it~
You: "Carry me home, you silver…" And then a snail must have walked over it.
Nemuri worried, other: Moon… or spoon…
You: One of them is a love song.
Nemuri gentle: Mm. And the other one is soup~
hide    note
Nemuri joyful, usual, idea: We'll test both words… soup first~

place   café
music   cheeky
enter   Nemuri right, worried
You: (I stand very straight, and try to look like silver.)
Nemuri worried, shaking: Too cold… now the other one~

place   rooftop, night
enter   Nemuri right, gentle, other
You: (I stand on the roof with my arms out, and shine as well as I can.)
pause   1.5
Nemuri gentle, shaking: Too far away… thank you for trying~

place   seaside, night
music   night
weather fireflies
noise   crickets, goes on
enter   Nemuri left, gentle
MoveCharacter Nemuri, -240, -60, 0
You: (On the way back she sits down in a fisherman's handcart, only for a moment. He lends it to me until tomorrow.)
act     Nemuri nodding
pause   1.5
Nemuri gentle, sleep: Mm… tell Papa we're nearly home…
You: (The cart squeaks in three-four time. At the first bend, she gets hold of something on my coat.)
music   ends
pause   1.5
Nemuri surprised, surprise: Button.
music   tender
Nemuri joyful, crying, note: Carry me home, you silver button… oh. It doesn't even rhyme~
You: (Since then my coat has been one button short. I'm not asking for it back.)
