/*
 * Carries out orders that come in on standard input, one line each, against the running game. A
 * background thread reads the lines into a queue; the thread that runs Play takes them out and
 * does the work. Each order is answered with one line on standard output, either Done or the order
 * with its error, so the sender can wait for that line before going on. While no order is there,
 * Play keeps the game stepping, and it ends once the input is closed and the queue is empty.
 */
using System.Collections.Concurrent;

namespace Ostrel.Game.Tests;

/// <summary>
/// One of a race team. He does what he is told, a line each, and says when it is done. Nothing is drawn for him, and his finger needs no mouse.
/// </summary>
internal sealed class Racer : Person
{
    internal const string Name = "racer", Done = "done";

    private readonly BlockingCollection<string> orders = [];
    private bool isFighting;

    protected override void Play()
    {
        Texts.Language = "zh";
        window.Draws = false;
        // ReadLine blocks, so it gets a thread of its own; as a background thread it can't keep
        // the process alive.
        new Thread(listen) { IsBackground = true }.Start();
        UI_PrefabMgr.setState(UISTATE.LOGIN, false);
        while (!orders.IsCompleted)
        {
            // TryTake comes back at once when nothing is there, so the game steps on between
            // orders.
            if (orders.TryTake(out var order))
            {
                try
                {
                    obey(order);
                    Console.WriteLine(Done);
                }
                catch (Exception e)
                {
                    photograph($"{order} {Environment.ProcessId}");
                    // A message of several lines would be read as several answers.
                    Console.WriteLine($"{order}: {e.Message.ReplaceLineEndings(" ")}");
                }
            }
            else
            {
                step();
            }
        }
    }

    protected override void touch(SceneObject thing) => frontOf(thing.Need<TouchArea>()).Found().Tap();

    /// <summary>Whoever hurries finds the others slow, and gives them up. Only in a fight time may fly.</summary>
    protected override void step()
    {
        base.step();
        if (!isFighting)
        {
            Thread.Sleep(1000 / FrameManager.kFixedFrameCount);
        }
    }

    private void listen()
    {
        while (Console.ReadLine() is { } order)
        {
            orders.Add(order);
        }

        orders.CompleteAdding();
    }

    private void obey(string order)
    {
        // Splits at the first space only: "write a b" gives "write" and "a b", and "build" gives
        // "build" and an empty text.
        var (what, with) = order.Split(' ', 2) is [var first, var rest] ? (first, rest) : (order, "");
        // Holds until the next order, so the steps after a fight go without sleep too.
        isFighting = what == "fight";
        patience = isFighting ? TimeSpan.FromMinutes(5) : TimeSpan.FromSeconds(30);
        switch (what)
        {
            case "press":
                press(Texts.Get(with));
                break;
            case "write":
                until(() => Scenes.Any<InputField>() != null);
                Scenes.Any<InputField>().Found().Text = with;
                break;
            case "read":
                until(() => reads(Texts.Get(with)), with);
                break;
            case "arrive":
                until(static () => PlayedBattle.mayBuild);
                break;
            case "build":
                foreach (var card in hud.btnCreatMonster.Take(FirstFighters))
                {
                    ((ITouchListener)card).OnDoubleTap();
                }

                break;
            case "fight":
                until(() => buttonThatSays(Texts.Get("final.next")) != null);
                press(Texts.Get("final.next"));
                break;
            case "reach":
                until(() => UI_PrefabMgr.getCurState().ToString() == with, with);
                break;
            default:
                throw new ArgumentException(order);
        }
    }
}
