namespace Ostrel.Server;

/// <summary>Tells clients which packages there are, and where this server hands them out.</summary>
internal sealed class PackageService(Packages packages, PackageNode node) : Service
{
    public void AddTo(CommandTable commands) => commands.TakePlayer<GetClientPackages>((request, _) =>
    {
        var link = request.Client.Link;
        var scheme = SecureLink.isLocal(link.PeerAddress) ? "http" : "https";
        request.Answer(new GetClientPackages.Answer(new LinkedList<ClientResourcePack>(packages.All().Select(package => new ClientResourcePack
        {
            id_ = package.ID,
            name_ = package.Name,
            url_ = new UriBuilder(scheme, link.LocalAddress.Address.ToString(), node.Port, package.FileName).Uri.AbsoluteUri,
            hash_ = package.Hash,
            size_ = package.Size,
            start_ = new DateTimeOffset(package.Time).ToUnixTimeMilliseconds(),
            end_ = new DateTimeOffset(package.End).ToUnixTimeMilliseconds(),
        }))));
    });
}
