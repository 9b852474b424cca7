using System.Diagnostics;

namespace Ostrel;

public abstract partial class LogicObject
{
    private static readonly int EffectTimeout = FrameManager.fixedFrameToMS(1) + 1;
    private static readonly int AnimationTimeout = 2 * EffectTimeout;
    private static readonly int MessageTimeout = 10 * EffectTimeout;

    /// <summary>Queue heads by direction, newest message first. The array is also the lock of both queues.</summary>
    private readonly MsgItem?[] msg_ = new MsgItem[2];

    private int lastRcvTimeoutCheck_;
    private int lastPostTimeoutCheck_;

    /// <summary>
    /// Queues a message. With <paramref name="overwriteIfExists"/> an undelivered message of the same id only
    /// gets the new arguments and starts its age anew.
    /// </summary>
    public void postMsg(MsgDir type, MsgID id, MsgLevel level, bool overwriteIfExists, params object?[] args)
    {
        if (destroyed_)
        {
            return;
        }

        var frame = LogicTime.frameCount;
        if (type == MsgDir.UI2Logic && level != MsgLevel.CannotDiscard)
        {
            Logger.Assert(false, "Invalid para, should not remove logic msg if timeout");
            level = MsgLevel.CannotDiscard;
        }

        lock (msg_)
        {
            if (type == MsgDir.Logic2UI && frame != lastPostTimeoutCheck_)
            {
                lastPostTimeoutCheck_ = frame;
                dropExpired();
            }

            if (overwriteIfExists && overwrite(msg_[(int)type], id, args))
            {
                return;
            }

            var item = new MsgItem { id = id, args = args, timeoutMS = timeoutOf(level), picture = FrameClock.Number, next = msg_[(int)type] };
            if (item.timeoutMS > 0)
            {
#pragma warning disable RS0030 // the age of a view notice is real time; no battle result depends on it
                item.stopWatch = Stopwatch.StartNew();
#pragma warning restore RS0030
            }

            msg_[(int)type] = item;
        }
    }

    /// <summary>
    /// Takes every message with one of the ids out of the queue and returns them linked through
    /// <see cref="LogicInfo.MsgItem.next"/>, oldest first. Each direction is read by one thread only.
    /// </summary>
    public MsgItem? rcvMsg(MsgDir type, List<MsgID> idToRcv)
    {
        if (destroyed_ || msg_[(int)type] == null)
        {
            return null;
        }

        if (idToRcv.Count == 0)
        {
            Logger.Assert(false, "idToFetch.Length");
            return null;
        }

        lock (msg_)
        {
            if (type == MsgDir.Logic2UI && FrameClock.Number != lastRcvTimeoutCheck_)
            {
                lastRcvTimeoutCheck_ = FrameClock.Number;
                dropExpired();
            }

            MsgItem? fetched = null, before = null;
            for (var item = msg_[(int)type]; item != null;)
            {
                var following = item.next;
                if (!idToRcv.Contains(item.id))
                {
                    before = item;
                }
                else
                {
                    if (before == null)
                    {
                        msg_[(int)type] = following;
                    }
                    else
                    {
                        before.next = following;
                    }

                    item.next = fetched;
                    fetched = item;
                }

                item = following;
            }

            return fetched;
        }
    }

    /// <summary>Hands a reader what has come for it, the oldest first.</summary>
    public void readMsgs<TReader>(MsgDir type, MsgTable<TReader, MsgID> table, TReader reader)
    {
        for (var msg = rcvMsg(type, table.ids); msg != null; msg = msg.next)
        {
            table.handle(reader, msg.id, msg);
        }
    }

    /// <summary>Forgets what nobody will read.</summary>
    public void dropMessages(MsgDir type)
    {
        lock (msg_)
        {
            msg_[(int)type] = null;
        }
    }

    private static int timeoutOf(MsgLevel level)
    {
        switch (level)
        {
            case MsgLevel.CannotDiscard:
                return 0;
            case MsgLevel.UIMessage:
                return MessageTimeout;
            case MsgLevel.Animation:
                return AnimationTimeout;
            case MsgLevel.Effect:
                return EffectTimeout;
            default:
                Logger.Assert(false, "not support level:" + level);
                return 0;
        }
    }

    private static bool overwrite(MsgItem? item, MsgID id, object?[] args)
    {
        for (; item != null; item = item.next)
        {
            if (item.id == id)
            {
                (item.args, item.picture) = (args, FrameClock.Number);
#pragma warning disable RS0030 // see postMsg
                item.stopWatch?.Restart();
#pragma warning restore RS0030
                return true;
            }
        }

        return false;
    }

    /// <summary>
    /// Only the view's queue expires: what the view asks of the logic must arrive. A picture that takes longer than a notice lives
    /// must not swallow it, so the next one can still read it.
    /// </summary>
    private void dropExpired()
    {
        MsgItem? before = null;
        for (var item = msg_[(int)MsgDir.Logic2UI]; item != null; item = item.next)
        {
#pragma warning disable RS0030 // see postMsg
            var age = item.stopWatch?.ElapsedMilliseconds ?? 0;
#pragma warning restore RS0030
            var expired = age > item.timeoutMS && (FrameClock.Number > item.picture + 1 || age > MessageTimeout);
            if (!expired)
            {
                before = item;
            }
            else if (before == null)
            {
                msg_[(int)MsgDir.Logic2UI] = item.next;
            }
            else
            {
                before.next = item.next;
            }
        }
    }

    private void clearMessages()
    {
        lock (msg_)
        {
            for (var i = 0; i < msg_.Length; i++)
            {
                for (var item = msg_[i]; item != null; item = item.next)
                {
                    item.args = [];
                }

                msg_[i] = null;
            }
        }
    }
}
