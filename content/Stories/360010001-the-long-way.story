title   The Long Way

place   street
music   bright
noise   running
enter   Hinori left, running, joyful
Hinori joyful, jumping: There you are! Come on, come on, come on! We mustn't miss it!
You: Miss what?
move    Hinori right, quickly
Hinori determined, other: Left here! Then the stairs! Not the green ones, they're slippery on Tuesdays!
You: (It is Tuesday. I try the green ones. They are slippery.)

place   park
noise   running
enter   Hinori left, running, joyful
Hinori joyful, nodding: Through the hedge! Good evening, somebody! Over the bridge! Nearly there!
You: Hinori. You know the way.
music   ends
mood    Hinori surprised, blushing
pause   1
Hinori worried, other, drop: Shh! If I notice, I'll lose it!

place   seaside
look    evening
noise   waves, goes on
enter   Hinori middle, joyful
Hinori joyful, jumping: Quarter past six! On the dot! HELLO! OVER HERE!
noise   ends
noise   crowd, goes on
You: (The ferry. Thirty people come down the gangway. She waves at every one of them, and looks each in the face.)
noise   ends
pause   1.5
Hinori worried, other: Not her! Not her! …And that one's got a moustache!
music   tender
You: Who are we meeting?
Hinori joyful, usual: My big sister! She said she'd be back on the quarter past six!
pause   1
Hinori joyful, blushing: She only forgot to say which day!
You: When was that?
Hinori joyful, other, idea: Nine summers ago! So it's bound to be soon!

place   street, night
music   cheeky
enter   Hinori left, joyful
Hinori determined, jumping: And now home! I know a shortcut! I think!
move    Hinori far right, quickly
move    Hinori right
You: (At ten we pass the green stairs for the third time.) Shall I come along again tomorrow?
pause   1
Hinori surprised: Would you? But you don't know the way!
