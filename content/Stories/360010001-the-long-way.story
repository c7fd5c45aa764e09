title   The Long Way

place   street
music   bright
enter   Hinori middle, joyful
Hinori joyful, jumping: Come on! I want to show you something! It's not far!
You: (With her, that means nothing.)
move    Hinori right, quickly
Hinori determined: Left here. Then past the blue door, nineteen steps, and mind the cat.
noise   cat
You: (There is a blue door. There is a cat. I begin to worry.)
place   park
enter   Hinori left, gentle, other
Hinori gentle: Over the bridge, not under it. Now right.
You: You haven't been wrong once.
music   ends
pause   1
Hinori worried, blushing: Haven't I?
place   street, night
music   tender
enter   Hinori middle, gentle, other
You: (It is the station. On platform one stands a bench, and she sits down at its left end.)
Hinori sad: My sister took the quarter past six. I was eight. I ran beside it until there was no more platform.
pause   1
Hinori gentle: So I learnt the way. In case she comes back and doesn't know where I am.
You: And all the other ways?
Hinori joyful, usual, idea: Those I don't need to know! I only get lost where nobody's waiting!
pause   1.5
You: (On the way back I ask her to lead. At the second corner she turns left. It is the wrong left. She is well again.)
