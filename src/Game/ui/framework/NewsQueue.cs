namespace Ostrel.Game;

/// <summary>News that wait for the strip over the lobby, and the one that runs there.</summary>
internal sealed class NewsQueue
{
    private const int Most = 2048;
    private const int Kept = 1024;

    /// <summary>Units a second: a quarter of the screen's height.</summary>
    private const float ScrollSpeed = InterfaceRoot.DesignHeight / 4;

    public readonly List<UI_TolvManager.GameBroadCast> List = [];

    /// <summary>They wait until whoever fights is back.</summary>
    public readonly Queue<string> Notices = [];

    /// <summary>The label waits at the right for its next text.</summary>
    private bool isReady = true;
    private bool isRunning;

    public void AddFirst(UI_TolvManager.GameBroadCast entry)
    {
        Shorten();
        List.Insert(0, entry);
    }

    public void AddBeforeLoops(UI_TolvManager.GameBroadCast entry)
    {
        Shorten();
        var firstLoop = List.FindIndex(static other => other.isLoop);
        List.Insert(firstLoop < 0 ? List.Count : firstLoop, entry);
    }

    /// <summary>Drops the oldest news when there are too many. What loops only moves to the end.</summary>
    public void Shorten()
    {
        if (List.Count <= Most)
        {
            return;
        }

        var looping = new List<UI_TolvManager.GameBroadCast>();
        var passed = 0;
        while (passed < List.Count && List.Count - passed + looping.Count > Kept)
        {
            if (List[passed].isLoop)
            {
                looping.Add(List[passed]);
            }

            passed++;
        }

        List.RemoveRange(0, passed);
        List.AddRange(looping);
    }

    /// <summary>One step of the strip, once a frame. A text runs from the right mark until it has left at the left one.</summary>
    public void Run(Label label, SceneObject left, SceneObject right, SceneObject background)
    {
        var place = label.Object;
        var gone = place.LocalPosition.X + label.Width <= left.LocalPosition.X;
        if (List.Count == 0)
        {
            if (isRunning)
            {
                scroll(place);
            }

            if (gone)
            {
                place.Active = background.Active = isRunning = false;
                isReady = true;
            }

            return;
        }

        place.Active = background.Active = true;
        if (gone)
        {
            place.LocalPosition = right.LocalPosition;
            isReady = true;
            return;
        }

        if (isReady)
        {
            isReady = false;
            label.Text = take();
        }

        scroll(place);
        isRunning = true;
    }

    private string take()
    {
        var next = List[0];
        List.RemoveAt(0);
        if (next.isLoop)
        {
            Shorten();
            List.Add(next);
        }
        else if (--next.times > 0)
        {
            AddBeforeLoops(next);
        }

        return UI_TolvManager.GetUtf8String(next.title + next.messageContent);
    }

    private static void scroll(SceneObject label) => label.LocalPosition -= new Vector3(ScrollSpeed * Frame.Delta, 0, 0);
}
