/*
 * Taps at random through the rooms where goods change hands and checks that the game and the
 * server's store agree in the end. makeRich fills the store, then shown and kept describe the
 * goods, the worn pieces and the money of both sides as text in the same form. Between taps the
 * answers are let in only now and then, so that taps also meet requests still under way. Every 100
 * taps compare lets the open answers come and demands equal texts.
 */
using Microsoft.Data.Sqlite;
using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>The whole game at a server that answers when it likes, in the hands of somebody who taps whatever he sees.</summary>
public sealed class RandomTapsTests : IDisposable
{
    /// <summary>
    /// Equipment comes in this number, fruits and stones in a hundred times as many.
    /// </summary>
    private const int MostOfEach = 4;

    /// <summary>Where goods are worn, used up, sold, drawn and claimed.</summary>
    private static readonly UISTATE[] rooms = [UISTATE.BACK_PACK, UISTATE.EQUIPMENT, UISTATE.HERO_WEAR, UISTATE.MAIL, UISTATE.MONSTERCENTER, UISTATE.SHOPPINGCENTER];

    private readonly GameAtServer game = new();

    private static long me => PlayerManager.myPlayer.playerID;

    public void Dispose() => game.Dispose();

    [Theory]
    [Trait("Takes", "minutes")]
    [InlineData(1)]
    [InlineData(2)]
    public void The_game_shows_what_the_server_keeps(int seed)
    {
        makeRich();
        // The store was changed behind the game's back, so the game has to ask for its goods anew
        // before the two can agree.
        Lobby.Send(new GetBackpack(Lobby.Me));
        GameAtServer.Wait(() => shown() == kept());

        var random = new Random(seed);
        var before = shown();
        for (var tap = 1; tap <= 4000; tap++)
        {
            // Comes before the change of room, so the comparison sees what the last 100 taps have
            // done. With 4000 taps it happens 40 times.
            if (tap % 100 == 0)
            {
                compare();
            }

            // A tap may lead out of these rooms, and then the next round goes back to one of them.
            if (tap % 100 == 0 || !rooms.Contains(UI_PrefabMgr.getCurState()))
            {
                UI_PrefabMgr.setState(rooms[random.Next(rooms.Length)], false);
            }

            var pixel = somewhere(random);
            for (var times = random.Next(1, 4); times > 0; times--)
            {
                // Looks again before each tap, because the one before may have opened or closed
                // something at this pixel. Where nothing lies, nothing is tapped.
                Touches.At(pixel)?.Tap();
                Frame.Step(0.05f);
            }

            // Mostly at once, sometimes so late that the player is asked about it.
            if (random.Next(4) == 0)
            {
                GameAtServer.Exchange();
            }
            else if (random.Next(200) == 0)
            {
                // Twelve seconds pass for the game without an exchange. It is tried only when the
                // first draw failed, so about 4000 * 3/4 / 200 = 15 times in a run.
                for (var seconds = 0; seconds < 12; seconds++)
                {
                    Frame.Step(1);
                }
            }
        }

        // Without this the test would also pass if no tap had ever changed anything.
        Assert.NotEqual(before, shown());
    }

    /// <summary>As soon as all answers have come.</summary>
    private void compare()
    {
        var end = DateTime.Now.AddSeconds(5);
        while (shown() != kept() && DateTime.Now < end)
        {
            GameAtServer.Exchange();
            Frame.Step(0.05f);
        }

        // Reached on agreement or after 5 seconds. Comparing once more makes the failure show both
        // texts.
        Assert.Equal(kept(), shown());
    }

    /// <summary>Mostly where something can be pressed.</summary>
    private static Vector2 somewhere(Random random)
    {
        var areas = InterfaceRoot.Main.Object.GetAllInTree<TouchArea>();
        for (var look = 0; ; look++)
        {
            var wanted = areas[random.Next(areas.Count)];
            var pixel = InterfaceRoot.ToPixel(wanted.Object.ToWorld(new Vector3(wanted.Area.Middle, 0)));
            // An area may be covered by another, so up to ten draws are thrown away when something
            // else would be hit. The eleventh is taken as it is, which keeps the loop from running
            // on. There must be at least one area.
            if (look == 10 || Touches.At(pixel) == wanted)
            {
                return pixel;
            }
        }
    }

    /// <summary>
    /// The form has to match kept to the letter: type, id and quantity, then the heroes with their
    /// six pieces in the same order, then the money. Both sides sort by ordinal because their own
    /// orders may differ.
    /// </summary>
    private static string shown()
    {
        var goods = PlayerManager.Instance.getGoods().Where(static item => item.quantity > 0).Select(static item => $"{(int)item.goodsType} {item.id}: {item.quantity}");
        var worn = PlayerManager.Instance.heroEquipmentPacks.Select(static hero =>
            $"{hero.heroname_}: {hero.helmet_} {hero.ring_} {hero.weapon_} {hero.armor_} {hero.belt_} {hero.caliga_}");
        return string.Join('\n', [.. goods.Order(StringComparer.Ordinal), .. worn.Order(StringComparer.Ordinal), $"{PlayerManager.myPlayer.diamonds} {PlayerManager.myPlayer.jinPo}"]);
    }

    private string kept()
    {
        // Change hands the store only to its callback, so the text is carried out in this
        // variable.
        var lines = "";
        game.Server.Change(store =>
        {
            // Joins the columns within the query, so that each row is a single text that the
            // reader below can take. Unlike in shown, a row with quantity 0 isn't left out and
            // would count as a difference.
            var goods = store.List("SELECT type || ' ' || id || ': ' || quantity FROM goods WHERE player = $1", text, me);
            var worn = store.List(
                "SELECT name || ': ' || helmet || ' ' || necklace || ' ' || weapon || ' ' || armor || ' ' || belt || ' ' || caliga FROM hero WHERE player = $1", text, me);
            var money = store.List("SELECT diamonds || ' ' || spirit_souls FROM player WHERE id = $1", text, me);
            lines = string.Join('\n', [.. goods.Order(StringComparer.Ordinal), .. worn.Order(StringComparer.Ordinal), .. money]);
        });
        return lines;

        static string text(SqliteDataReader row) => row.GetString(0);
    }

    /// <summary>Something of everything, and letters with more.</summary>
    private void makeRich() => game.Server.Change(store =>
    {
        var data = ComputeContext.scriptDataManager.goodsData;
        (Goods.GoodsType type, int id)[] kinds =
        [
            .. data.equipments.Select(static piece => (Goods.GoodsType.Equipment, piece.getID())),
            .. data.fruits.Select(static fruit => (Goods.GoodsType.Fruit, fruit.getID())),
            .. data.stones.Select(static stone => (Goods.GoodsType.Stone, stone.getID())),
        ];
        store.Change("UPDATE player SET level = 30 WHERE id = $1", me);
        foreach (var (type, id) in kinds)
        {
            // Replaces a row that the new guest may already have for this thing, where a plain
            // insert would fail.
            store.Change("INSERT OR REPLACE INTO goods (player, type, id, quantity) VALUES ($1, $2, $3, $4)",
                me, (int)type, id, type == Goods.GoodsType.Equipment ? MostOfEach : 100 * MostOfEach);
        }

        // Letters 1001 to 1020 each bring two of one thing and 1000 diamonds. They take kinds 1 to
        // 20, so the tables must hold at least 21 kinds.
        for (var letter = 1; letter <= 20; letter++)
        {
            store.Change("INSERT INTO mail (id, player, sender, title, text, time) VALUES ($1, $2, '', '', '', 0)", 1000 + letter, me);
            store.Change("INSERT INTO mail_goods (mail, type, id, quantity) VALUES ($1, $2, $3, 2)", 1000 + letter, (int)kinds[letter].type, kinds[letter].id);
            store.Change("INSERT INTO mail_goods (mail, type, id, quantity) VALUES ($1, $2, $3, 1000)", 1000 + letter, (int)Goods.GoodsType.Coin, (int)Goods.CoinType.Diamond);
        }
    });
}
