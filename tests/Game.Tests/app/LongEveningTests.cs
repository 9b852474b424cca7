using System.Diagnostics;
using SDL;
using Silk.NET.OpenGL;

namespace Ostrel.Game.Tests;

/// <summary>Whatever a battle left behind would add up over an evening.</summary>
public sealed class LongEveningTests
{
    private const int Battles = 20;
    private const int Rounds = 3;

    /// <summary>The battles that are compared: on the same map, and late enough for the pools to have met most kinds.</summary>
    private const int Early = 4, Late = 18;

    /// <summary>Two for each mesh. The models of the kinds that have been met stay, and are far fewer.</summary>
    private const int BuffersOfGround = 100;

    /// <summary>No texture or buffer on the graphics card has a higher one: those of deleted ones are given out again.</summary>
    private const uint HighestName = 20000;

    private sealed record Left(long Memory, int Components, int Threads, int Handles, int Textures, int Buffers);

    [Fact]
    [Trait("Takes", "minutes")]
    public void The_last_battle_finds_what_the_first_ones_found()
    {
        using var played = new PlayedBattle(Window.OpenHidden(320, 180), quick: true);
        var left = new Left[Battles + 1];
        for (var battle = 1; battle <= Battles; battle++)
        {
            played.begin((byte)(battle % 2 == 0 ? 2 : 1));
            play(toItsEnd: battle > Battles - 2);
            played.end();
            UI_PrefabMgr.setState(UISTATE.LOBBY, false);
            left[battle] = measure();
        }

        var (early, late) = (left[Early], left[Late]);
        Assert.True(late.Memory < early.Memory * 1.2 && late.Components < early.Components * 1.5
            && late.Threads <= early.Threads + 4 && late.Handles <= early.Handles + 4
            && late.Textures <= early.Textures + 4 && late.Buffers < early.Buffers + BuffersOfGround, $"{early} became {late}");
    }

    private void play(bool toItsEnd)
    {
        var table = ComputeContext.battleManager.table;
        while (table.Found().roundInfo.curround_ < Rounds || !table.isFighting())
        {
            step();
        }

        PlayedBattle.run(static () => Scenes.All<Creep>().Any(static creep => creep.isDrawn));
        PlayedBattle.run(static () =>
        {
            var drawn = Scenes.All<SkinnedRenderer>().Where(static body => body.Enabled).SelectMany(static body => body.Bones).ToHashSet();
            return Agent.shown.Where(static view => view is { isSeen: true, monster_data.isDead: false }).All(view => drawn.Contains(((SkinnedRenderer)view.getRenderer().Found()).Bones[0]));
        });
        while (toItsEnd && table.roundInfo.step_ != (byte)CommandLayer.RoundStep.Showdown)
        {
            step();
        }
    }

    private void step()
    {
        Window.Current.Found().Draws = Frame.Number % 64 == 0;
        PlayedBattle.step();
    }

    private static Left measure()
    {
        // Names on the graphics card are given back in the frame after their owners have gone.
        Window.Current.Found().Draws = true;
        for (var i = 0; i < 3; i++)
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
            PlayedBattle.step();
        }

        var process = Process.GetCurrentProcess();
        using var card = GL.GetApi(static name => SDL3.SDL_GL_GetProcAddress(name));
        return new Left(GC.GetTotalMemory(true), Scenes.All<Component>(hiddenToo: true).Count, process.Threads.Count, process.HandleCount,
            count(card.IsTexture), count(card.IsBuffer));

        static int count(Func<uint, bool> exists)
        {
            var found = 0;
            for (var name = 1u; name <= HighestName; name++)
            {
                found += exists(name) ? 1 : 0;
            }

            return found;
        }
    }
}
