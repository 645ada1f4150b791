namespace Pelloria.Platform;

/// <summary>
/// Shows the game those letters that the <see cref="World"/> on this machine has written, in place of real e-mails.
/// </summary>
public sealed class WorldMail : IMail
{
    /// <summary>How links begin that only the game itself can follow.</summary>
    public const string LinkPrefix = "gelvora:letter/";

    /// <summary>Whatever is longer was not written here.</summary>
    private const int LongestToken = 99;

    private readonly World world;
    private readonly PostOffice post;

    public WorldMail(World world, PostOffice post)
    {
        (this.world, this.post) = (world, post);
        world.Letters.Arrived += letter => Arrived?.Invoke(letter);
    }

    public event Action<Letter>? Arrived;

    public Task<IReadOnlyList<Letter>> GetLetters() => Task.FromResult(world.Letters.All());

    /// <summary>
    /// Confirms an address if the link was written here and is still good. Any other link does nothing.
    /// </summary>
    public Task<bool> Follow(string link)
    {
        var token = link[(link.LastIndexOf('/') + 1)..];
        var isToken = token.Length is > 0 and <= LongestToken && token.All(char.IsAsciiHexDigit);
        return Task.FromResult(isToken && post.Follow(token));
    }
}
