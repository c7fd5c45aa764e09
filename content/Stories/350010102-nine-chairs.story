title   Nine Chairs
guest   The phone

place   hall
music   cheeky
enter   Chiyori middle, joyful
enter   Hinori far left, worried, other
enter   Orika far right
Chiyori joyful: Lower. Nose to the knees… Perfect! You may rise!
Hinori worried, question: I bowed! Why did I bow?
Orika: It seemed unkind to interrupt her.
You: How did you get in? The door was locked.
Chiyori determined, other: A princess does not use doors! There was a low window.
noise   running
move    Chiyori near right, quickly
move    Hinori near left, quickly
enter   Kazane far left, running, determined
Kazane determined: She was stuck in it for four minutes! And you are all nine minutes late!
Chiyori sulking, blushing, anger: One was admiring the view!
You: And whose tea is that?
Chiyori gentle, usual: It stood here. One assumed it was for me. Naturally!
Kazane worried, other: It was hot at eight. I've run fourteen laps around the house, and nobody came out.
pause   0.8
show    letter
Hinori determined: Up, please! That's my chair! "There is one place in the middle. It is yours."
hide    letter
Chiyori surprised, surprise: Impossible! One's own letter says… "It is yours."
music   ends
pause   1
Kazane worried: Mine too! And mine came at six! I was faster!
Orika sad, other: And mine. I had learnt it by heart.
music   cheeky
Kazane determined, usual, jumping: One chair! A race!
Chiyori determined, other, anger: One chair! A decree!
Hinori joyful, usual, jumping, idea: Nine chairs! Musical chairs!
pause   1
Chiyori sulking: That is a game for children. One intends to win it!

place   hall
music   bright
enter   Kazane far left, determined
enter   Hinori near left, joyful
enter   Chiyori near right, joyful
enter   Orika far right, gentle
You: (Orika sings, the others walk, and when she stops, they sit down.)
noise   running
move    Kazane near left, quickly
move    Hinori near right, quickly
move    Chiyori far left, quickly
Chiyori joyful, laughing: One has never lost so little in one's life!
noise   running
move    Kazane near right, quickly
move    Hinori far left, quickly
move    Chiyori near left, quickly
You: (After ten minutes nobody is out. There are nine chairs, and three players.)
Hinori joyful, heart: It's the best one ever! Everybody stays in!
Orika gentle: Once more? I have only just found the note that this room likes.
music   ends
pause   1
music   tender
look    dream
weather petals
move    Orika closer, slowly
Orika gentle, other: Nine are the doors… and the night is one…
mood    Kazane surprised, other
mood    Hinori surprised, other, crying
mood    Chiyori surprised
You: (It goes out over four hundred empty seats, and comes back bigger than it left.)
weather ends
look    ends
music   ends
pause   2
move    Orika back
Kazane surprised, surprise: She stopped four seconds ago! Who's sitting?
Chiyori worried, blushing: One… forgot.
noise   cat
show    cat
You: (Somebody is. In the middle, beside the tea.)
music   cheeky
Chiyori surprised, anger, shaking: One has lost to a CAT!
Kazane joyful, usual: The cat wins! Eleven seconds ago!
hide    cat
mood    Chiyori sulking
Hinori joyful, question: What WAS that? I forgot to run!
Orika worried, question: I don't know. It was in the room.

noise   phone rings
show    phone
act     phone shaking
mood    Chiyori gentle
Kuko as The phone: Hello hello! We are three, we have letters and buns, and we are a tiny bit lost!
Yomogi as The phone: Point one: at noon a clerk comes. If nobody sings, they begin to dig today. Point two: we have a map.
Rui as The phone: Ten to one it's the wrong way up.
hide    phone
Kazane surprised, other, surprise: Noon! That's two hours and nineteen minutes!
Hinori determined, jumping: I'll fetch them! I was there this morning, or somewhere exactly like it! I know the way!
music   ends
mood    Kazane worried, other
mood    Chiyori worried
pause   1.5
Orika worried, drop: Take a map.
Hinori joyful, usual, laughing: What for?
noise   running
leave   Hinori, running
noise   thud
camera  shakes
You: (She has run into a door with a brass number one on it. It's locked. She takes Chiyori's window.)
