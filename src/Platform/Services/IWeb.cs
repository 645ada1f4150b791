namespace Pelloria.Platform;

/// <summary>
/// The makers' servers. The build may have an address for each; the <see cref="World"/> answers for those without one.
/// </summary>
public enum WebHost
{
    Support,
    Time,
    Mail,

    /// <summary>Draws pictures for requests to friends.</summary>
    ImagePost,
}

/// <summary>
/// Calls to the makers' servers. Paths begin with a slash. Failures are thrown as <see cref="RequestFailedException"/>.
/// </summary>
public interface IWeb
{
    Task<string> Get(WebHost host, string path);

    Task<string> Post(WebHost host, string path, IReadOnlyList<KeyValuePair<string, string>> fields);
}
