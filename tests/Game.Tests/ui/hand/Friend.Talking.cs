namespace Ostrel.Game.Tests;

// Two write and speak to each other, wherever they are. What one says the other waits for.
internal sealed partial class Friend
{
    private const float SpokenSeconds = 2, Loud = 0.2f;

    /// <summary>Has two friends, and turns from one to the other.</summary>
    private void talkToBoth()
    {
        acceptFriend();
        until(static () => UI_TolvManager._instance.MyAllFriendList.Count == 1);
        Console.WriteLine(IsFriend);
        openTalk(Mira);
        hear("are you there");
        say("later");
        fold();

        acceptFriend();
        openTalk(Rowan);
        hear("hello");
        say("hello yourself");
        speak();
        openTalk(Rowan);
        hear("i heard you");
        tap(static () => chat.GoReturn);
        Console.WriteLine(IsThrough);

        until(static () => Scenes.All<ChatCardController>().Exists(static card => card.LabelTypeTitle.Text == Rowan && card.ImageCommonSprite.Grey));
        press(Rowan);
        say("where are you");
        speak();
        Console.WriteLine(IsThrough);

        openTalk(Rowan);
        hear("back again");
        fold();
        openRoom(Rowan);
        until(static () => buttonThatSays("Start the battle") != null);
        openTalkOfPlace();
        say("ready");
        hear("yes");
        fold();
        press("Start the battle");

        until(static () => UI_PrefabMgr.isBattle() != null);
        openTalkOfPlace();
        say("good luck");

        // In a battle voices are heard as they come.
        hearVoice();
    }

    private void answer()
    {
        askToBeFriends(Hazel);
        openTalk(Hazel);
        say("hello");
        hear("hello yourself");
        listen();
        say("i heard you");
    }

    /// <summary>What was said meanwhile has waited for him.</summary>
    private void answerAgain()
    {
        openTalk(Hazel);
        hear("where are you");
        listen();
        say("back again");
        fold();

        acceptInvitation();
        openTalkOfPlace();
        hear("ready");
        say("yes");
        fold();

        until(static () => UI_PrefabMgr.isBattle() != null);
        openTalkOfPlace();
        hear("good luck");
        speak();
    }

    private void openTalk(string with)
    {
        openTalkOfPlace();
        tap(static () => chat.GoReturn);
        press(with);
    }

    private void say(string words)
    {
        tap(static () => Scenes.Any<ChatLine>()?.input.Object);
        hand.Write(words);
        press("Send");
        hear(words);
    }

    /// <summary>As a line of the open talk.</summary>
    private void hear(string words) =>
        until(() => Scenes.All<ItemChatSide>().Exists(side => side.LabelContext.Text == words), words);

    /// <summary>He is gone from the talk before the voice is packed.</summary>
    private void speak()
    {
        hand.Speak(Scenes.Any<ChatLine>().Found().mic.Object, SpokenSeconds);
        until(static () => !chat.ChatUnFoldRoot.Active);
    }

    /// <summary>To the voice that has just come.</summary>
    private void listen()
    {
        tap(static () => Scenes.All<ItemChatSide>().Find(static side => side.LabelContext.Text.Contains("icon_play"))?.Words.Object);
        hearVoice();
    }

    private void hearVoice()
    {
        var speaker = Scenes.All<SoundSource>().Find(static source => source.Object.Name == "__AUDIO_MESSAGE__");
        var heard = new float[SoundClip.CommonRate / 10];
        until(() =>
        {
            speaker.Found().ReadPlayed(heard);
            return heard.Max() > Loud;
        });
    }
}
