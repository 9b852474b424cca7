/*
 * Posts messages to an AppMQ and compares what the handler registered in the constructor has heard
 * after each update.
 */
using MsgId = Ostrel.Game.AppMQ.MsgId;

namespace Ostrel.Game.Tests;

public class AppMQTests
{
    private readonly AppMQ queue = new();
    private readonly List<object?> heard = [];

    public AppMQTests() => queue.registerHandler(MsgId.DownloadReceived, heard.Add);

    [Fact]
    public void Messages_come_in_their_order_and_those_of_handlers_a_frame_later()
    {
        Faults.Expect("message:DownloadError no handler");
        // This handler posts while update is running, and its message has to wait for the next
        // update, even behind the 2 posted below.
        queue.registerHandler(MsgId.DownloadCompleted, _ => queue.postMessage(MsgId.DownloadReceived, "later"));
        queue.postMessage(MsgId.DownloadReceived, 1);
        queue.postMessage(MsgId.DownloadCompleted, null);
        queue.postMessage(MsgId.DownloadError, null); // nobody hears it
        queue.postMessage(MsgId.DownloadReceived, 2);
        queue.update();
        Assert.Equal([1, 2], heard);
        queue.update();
        Assert.Equal([1, 2, "later"], heard);
    }

    [Fact]
    public void A_full_queue_gives_up_the_oldest()
    {
        Faults.Expect("message queue full");
        for (var i = 0; i <= AppMQ.MaxSize; i++)
        {
            queue.postMessage(MsgId.DownloadReceived, i);
        }

        queue.update();
        Assert.Equal(AppMQ.MaxSize, heard.Count);
        // One message more than fits is posted. The last, MaxSize, takes the place of message 0
        // and is therefore heard first, ahead of 1.
        Assert.Equal([AppMQ.MaxSize, 1], heard[..2]);
    }
}
