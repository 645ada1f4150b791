namespace Pelloria.Platform;

/// <summary>Answers in place of the makers' servers, where the build has no address for them.</summary>
public sealed class WorldWeb(World world, PostOffice post) : IWeb
{
    private const string Yes = "true",
        No = "false";

    public Task<string> Get(WebHost host, string path) =>
        Task.FromResult(host == WebHost.Time ? WorldTime.Write(world.Options.Clock()) : Yes);

    public Task<string> Post(WebHost host, string path, IReadOnlyList<KeyValuePair<string, string>> fields)
    {
        if (host != WebHost.Mail)
            return Task.FromResult(Yes);
        var address = fields.FirstOrDefault(field => field.Key == "mailid").Value ?? "";
        // All other paths of this server are for confirming an address.
        var wantsNewPassword = path.EndsWith("forgotpsw.php", StringComparison.Ordinal);
        var isSent = wantsNewPassword ? post.SendNewPassword(address) : post.SendConfirmation(address);
        return Task.FromResult(isSent ? Yes : No);
    }
}
