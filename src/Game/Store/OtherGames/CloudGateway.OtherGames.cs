namespace Pelloria.Game;

/// <summary>Lists and pictures of the maker's other games.</summary>
public sealed partial class CloudGateway
{
    /// <summary>How the download of such a file ended: 1 with its content, 0 without, -1 if there is no network.</summary>
    public delegate void FileFetched(int status, byte[]? content);

    /// <summary>Without a network the answer comes at once.</summary>
    public void FetchOtherGameFile(string bucket, string folder, string fileName, FileFetched? callback)
    {
        if (!Internet.IsReachable) callback?.Invoke(-1, content: null);
        else Online.Ask("fetch a file of another game", services => services.ObjectStore.Read($"{bucket}/{folder}", fileName), answer => callback?.Invoke(answer.Value is null ? 0 : 1, answer.Value));
    }
}
