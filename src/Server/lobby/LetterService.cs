namespace Ostrel.Server;

/// <summary>
/// Letters of whoever runs the server: the file "letters.json" beside the stored data, such as
/// <c>{ "spring": { "title": "Hello", "text": "Good luck!", "until": "2030-01-01", "to": ["Ann"], "goods": { "diamonds": 5 } } }</c>.
/// Everybody whom a letter means gets it once, also who comes later; without "to" it means all.
/// </summary>
internal sealed class LetterService(string folder, MailService mails, GoodsBook book, Players players, Tallies tallies)
{
    private readonly OperatorList<Letter> letters = new(folder, "letters.json", letter => book.Check(letter.Goods ?? []));

    private sealed record Letter(string Title, string Text, DateTime? Until, string[] To, Dictionary<string, int> Goods);

    public void Deliver(long player)
    {
        foreach (var (name, letter) in letters.Read().Where(letter => !(letter.Value.Until < Clock.Now)))
        {
            if ((letter.To == null || NameRules.IsAmong(letter.To, players.Find(player).Name)) && tallies.Mark(player, "letter:" + name, 0))
            {
                mails.Send(player, (letter.Title ?? "", letter.Text ?? ""), book.Read(letter.Goods ?? []));
            }
        }
    }
}
