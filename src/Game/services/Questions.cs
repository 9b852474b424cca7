namespace Ostrel.Game;

/// <summary>The questions of one login that have no answer yet. The sign of the wait stands for each until its own answer comes.</summary>
internal sealed class Questions : IDisposable
{
    private readonly List<Question> open = [];

    private static WaitSign? sign => UI_TolvManager.IfAny?.wait;

    /// <summary>Nobody answers any more.</summary>
    public void Dispose() => open.ForEach(static question => sign?.End(question));

    public void Ask(Question question, bool quietly = false)
    {
        // Who asks the same again hears one answer.
        var dropped = open.FindAll(other => !other.Asker.Alive() || (other.Asker == question.Asker && other.Request.Equals(question.Request)));
        foreach (var older in dropped)
        {
            open.Remove(older);
            sign?.End(older);
        }

        open.Add(question);
        if (!quietly)
        {
            sign?.Begin(question);
        }

        question.Send();
    }

    public void AskAgain()
    {
        foreach (var question in open.FindAll(static question => question.IsLate))
        {
            open.Remove(question);
            question.IsLate = false;
            Logger.Log($"client send cmd:{question.Request.GetType().Name}");
            Ask(question);
        }
    }

    /// <summary>The player doesn't try again, now or with the next answer that is missing. What still comes is heard.</summary>
    /// <returns>The commands that he has given up.</returns>
    public int[] GiveUp()
    {
        var late = open.FindAll(static question => question.IsLate);
        late.ForEach(static question => question.IsLate = false);
        return [.. late.Select(static question => question.Command)];
    }

    /// <summary>Whoever asked the same hears the same.</summary>
    public void Hear(RcvCmdAndData answer)
    {
        var tag = answer.kvMap.getEtag();
        if (open.Find(question => question.Command == answer.cmdID && question.Tag == tag) is { } asked)
        {
            settle(question => question.Command == asked.Command && question.Request.Equals(asked.Request), answer.kvMap.getErrorCode() == 0 ? answer.kvMap : null);
        }
    }

    /// <summary>An answer from elsewhere than a server, as on the stage: for everybody who waits for one of its kind.</summary>
    public void Hear(Message answer)
    {
        if (!settle(question => question.Command == answer.frameID, answer.toMap()))
        {
            throw new InvalidOperationException($"nobody has asked for a {answer}");
        }
    }

    /// <returns>Whether there was anything to settle.</returns>
    private bool settle(Predicate<Question> isMeant, NetBeanKVMap? answer)
    {
        var settled = open.FindAll(isMeant);
        open.RemoveAll(isMeant);
        foreach (var question in settled)
        {
            sign?.End(question);
            if (question.IsLate && !open.Exists(static other => other.IsLate && other.Asker.Alive()))
            {
                UI_TolvManager.IfAny?.CloseWndErrorValidTimeOut();
            }

            if (answer != null && question.Asker.Alive())
            {
                question.Hear(answer);
            }
        }

        return settled.Count > 0;
    }
}
