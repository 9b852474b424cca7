/*
 * Checks the order in which Outbox sends frames and the link that a Client sends on. Outbox gets a
 * function that stands for the sync to disk, and Ear takes the place of a network link and notes
 * each frame. Both tests of Outbox dispose it before they look at the frames, so that all of them
 * have been sent by then.
 */
using System.Collections.Concurrent;
using System.Net;
using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>What leaves the server, and when.</summary>
public sealed class OutboxTests
{
    /// <summary>A power cut would undo what they were told.</summary>
    [Fact]
    public void Nobody_hears_of_a_change_before_it_is_on_disk_and_changes_that_wait_share_a_sync()
    {
        // It starts at zero, so a sync lasts until the test releases it. The limit of 5 seconds
        // keeps a failing test from hanging.
        using var disk = new SemaphoreSlim(0);
        var syncs = 0;
        var ear = new Ear();
        using (var outbox = new Outbox(() =>
        {
            Interlocked.Increment(ref syncs);
            disk.Wait(5000);
        }))
        {
            for (byte i = 0; i < 100; i++)
            {
                // The last frame changes nothing, yet it must not overtake the 99 before it.
                outbox.Add([(ear, new ServerFrame([i]))], [], hasChanged: i != 99);
                if (i == 0)
                {
                    // Once the first sync has begun, the other frames pile up behind it and share
                    // the second. That makes 2 syncs, for which 2 are released below.
                    Patience.Until(() => syncs == 1);
                }
            }

            Assert.Empty(ear.Heard);
            disk.Release(2);
        }

        Assert.Equal(Enumerable.Range(0, 100), ear.Heard.Select(frame => (int)frame.Content[0]));
        Assert.Equal(2, syncs);
    }

    [Fact]
    public void News_for_thousands_keeps_no_answer_waiting()
    {
        using var server = new GameServer();
        var ear = new Ear();
        var crowd = Enumerable.Range(0, 5000).Select(i => new Client(server, $"c{i}") { Link = ear }).ToArray();
        using (var outbox = new Outbox(() => { }))
        {
            // The answer is added while the news is already going out. It must get in among the
            // first 1,001 of 5,001 frames.
            ear.OnFirst = () => outbox.Add([(ear, new ServerFrame([2]))], [], hasChanged: false);
            outbox.Add([], [([1, 0, 0, 0, 0], crowd)], hasChanged: false);
        }

        Assert.Equal(5001, ear.Heard.Count);
        Assert.InRange(Array.FindIndex(ear.Heard.ToArray(), frame => frame.Content[0] == 2), 0, 1000);
        Assert.Equal(crowd.Select(client => client.ID), ear.Heard.Where(frame => frame.Client != null).Select(frame => frame.Client));
    }

    /// <summary>A late copy of his last command in a battle comes from there, and the next battle is offered where he looks for one.</summary>
    [Fact]
    public void Who_has_left_a_battle_hears_again_on_his_link_to_the_lobby()
    {
        using var server = new GameServer();
        var (lobby, table) = (new Ear(), new Ear());
        var client = new Client(server, "c") { Link = lobby };
        client.Link = table;
        client.Link = lobby;
        table.IsGone = true;
        // The link is closed by now, so setting it must not replace the open one to the lobby.
        client.Link = table;
        client.Send([1]);
        Assert.Single(lobby.Heard);
        Assert.Empty(table.Heard);
    }

    /// <summary>Somebody who hears all that is sent to him.</summary>
    private sealed class Ear() : Link(null!)
    {
        public ConcurrentQueue<ServerFrame> Heard { get; } = new();

        public Action? OnFirst { get; set; }

        public bool IsGone { get; set; }

        public override bool IsOpen => !IsGone;

        public override IPEndPoint LocalAddress => new(IPAddress.Loopback, 0);

        public override IPAddress PeerAddress => IPAddress.Loopback;

        public override void Send(ServerFrame frame)
        {
            // OnFirst is cleared before it is called, so it runs once even if it causes more
            // frames.
            Heard.Enqueue(frame);
            (OnFirst, var act) = (null, OnFirst);
            act?.Invoke();
        }
    }
}
