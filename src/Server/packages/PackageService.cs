/*
 * Answers two client requests from the packages on disk: one for the list of them all, one for the
 * texts of a single activity's goods. Both call Packages.All anew, so a changed file shows without
 * a restart.
 */
namespace Ostrel.Server;

/// <summary>Tells clients which packages there are, and where this server hands them out.</summary>
internal sealed class PackageService(Packages packages, PackageNode node) : Service
{
    private const byte Chinese = 40;

    public void AddTo(CommandTable commands)
    {
        commands.TakePlayer<GetClientPackages>((request, _) => Offer(request));
        // An unknown activity and a package without goods both give an empty list.
        commands.AnswerPlayer((long _, GetGoodsTexts goods) => new GetGoodsTexts.Answer(
            packages.All().FirstOrDefault(package => package.ID == goods.activityID)?.Goods?.TextsOf(goods.goodsID, goods.language == Chinese) ?? [],
            goods.goodsID, goods.activityID));
    }

    private void Offer(ClientRequest request)
    {
        // Package.Time is UTC, so no local offset shifts the milliseconds.
        request.Answer(new GetClientPackages.Answer(new LinkedList<ClientResourcePack>(packages.All().Select(package => new ClientResourcePack
        {
            id_ = package.ID,
            name_ = package.Name,
            url_ = node.AddressFor(request.Link, package.FileName),
            hash_ = package.Hash,
            size_ = package.Size,
            start_ = new DateTimeOffset(package.Time).ToUnixTimeMilliseconds(),
            end_ = new DateTimeOffset(package.End).ToUnixTimeMilliseconds(),
        }))));
    }
}
