/*
 * Keeps letters in the table mail and what lies in them in mail_goods. Send writes both, drops old
 * letters and tells the player; All reads them back in the language of the reader. Cashing only
 * sets a flag and leaves the goods' rows, so whether something still waits in a letter depends on
 * both tables. Handle and the trimming in Send ask both before they delete.
 */
namespace Ostrel.Server;

/// <summary>Letters to players, and the goods that lie in them.</summary>
internal sealed class MailService(Store store, Sessions sessions, Holdings holdings) : Service
{
    private const byte MarkRead = 1, Delete = 3;
    private const string Sender = "Ostrel";

    /// <summary>Of one player. Older ones are seen when newer ones have gone.</summary>
    private const int MostLetters = 300;

    private readonly MailTexts texts = new();

    public void AddTo(CommandTable commands)
    {
        commands.AnswerPlayer((long player, GetMails mails) => new GetMails.Answer(All(player, mails.language)));
        commands.TakePlayer<HandleMail>(Handle);
        commands.AnswerPlayer((long player, CashMailGoods cash) => new CashMailGoods.Answer(Cash(player, cash.mailID), []));
    }

    /// <summary>Somebody who isn't here finds it when he comes back.</summary>
    public void Send(long player, (string Title, string Text) letter, IEnumerable<(GoodsKind Kind, int Quantity)> goods)
    {
        store.Change("INSERT INTO mail (player, sender, title, text, time) VALUES ($1, $2, $3, $4, $5)", player, Sender, letter.Title, letter.Text, Clock.Seconds);
        // Gives the row inserted last, so no other insert may come between the letter and this
        // line.
        var mail = store.Number("SELECT last_insert_rowid()");
        foreach (var (kind, quantity) in goods)
        {
            store.Change("INSERT INTO mail_goods (mail, type, id, quantity) VALUES ($1, $2, $3, $4)", mail, (int)kind.Type, kind.ID, quantity);
        }

        // What still lies in one isn't lost.
        store.Change(
            """
            DELETE FROM mail WHERE player = $1 AND id <= (SELECT id FROM mail WHERE player = $1 ORDER BY id DESC LIMIT 1 OFFSET $2)
                AND (is_cashed = 1 OR NOT EXISTS (SELECT 1 FROM mail_goods WHERE mail_goods.mail = mail.id))
            """,
            player, MostLetters);
        // Comes last, so that a client who asks at once finds letter and goods. Of 301 letters the
        // statement above has taken the oldest, unless goods wait in it; with 300 its inner query
        // finds no row and nothing goes.
        sessions.Tell(player, new GuildMessage((int)MessageType.NewMail, null, null));
    }

    /// <summary>
    /// Goods of cashed letters are listed too, since their rows stay; cashed_ tells them apart.
    /// Times are stored in seconds and sent in milliseconds.
    /// </summary>
    private LinkedList<MailPack> All(long player, byte language) => new(store.List(
        "SELECT id, sender, title, text, time, is_read, is_cashed FROM mail WHERE player = $1 ORDER BY id DESC LIMIT $2",
        row =>
        {
            var (title, text) = texts.Read(row.GetString(2), row.GetString(3), language);
            return new MailPack
            {
                mailid_ = row.GetInt64(0),
                from_ = row.GetString(1),
                title_ = title,
                context_ = text,
                time_ = row.GetInt64(4) * Clock.MillisecondsPerSecond,
                readed_ = row.GetByte(5),
                cashed_ = row.GetByte(6),
                sendgoods_ = new LinkedList<GoodsPack>(Goods(row.GetInt64(0)).Select(GoodsBook.Show)),
            };
        }, player, MostLetters));

    /// <summary>
    /// Doesn't ask whose letter it is. All passes only the player's own, and Cash finds out by its
    /// update.
    /// </summary>
    private List<(GoodsKind Kind, int Quantity)> Goods(long mail) => store.List(
        "SELECT type, id, quantity FROM mail_goods WHERE mail = $1 ORDER BY type, id",
        row => (new GoodsKind((Goods.GoodsType)row.GetByte(0), row.GetInt32(1)), row.GetInt32(2)), mail);

    private void Handle(ClientRequest request, HandleMail mail)
    {
        var player = request.Client.PlayerID;
        // An unknown operation changes nothing and is answered like the others.
        switch (mail.operation)
        {
            case MarkRead:
                // The player in the condition keeps him to his own letters: a foreign number
                // changes no row.
                store.Change("UPDATE mail SET is_read = 1 WHERE id = $1 AND player = $2", mail.mailID, player);
                break;

            // What lies in it would be lost.
            case Delete when store.Number("SELECT count(*) FROM mail JOIN mail_goods ON mail = mail.id WHERE mail.id = $1 AND player = $2 AND is_cashed = 0", mail.mailID, player) > 0:
                throw new Refusal(ErrorCodes.Ec_Already_Handled);
            // Left for this case are letters without goods, cashed ones and those that aren't the
            // player's, so it has to stand after the one with the condition.
            case Delete:
                store.Change("DELETE FROM mail WHERE id = $1 AND player = $2", mail.mailID, player);
                break;
        }

        request.Answer();
    }

    private LinkedList<GoodsPack> Cash(long player, long mail)
    {
        // The goods are read first, so an empty letter is refused before its flag is set. The
        // update then claims the letter: is_cashed = 0 lets only one of two requests change the
        // row, and a foreign letter changes none.
        if (Goods(mail) is not { Count: > 0 } goods
            || store.Change("UPDATE mail SET is_cashed = 1, is_read = 1 WHERE id = $1 AND player = $2 AND is_cashed = 0", mail, player) == 0)
        {
            throw new Refusal(ErrorCodes.Ec_Already_Handled);
        }

        return holdings.Give(player, goods);
    }
}
