namespace Pelloria.Game;

/// <summary>Downloads the files of the videos about the maker's other games, and their list.</summary>
public static class HouseVideoStore
{
    /// <summary>Where the files stand. Only the makers' own server asks for it.</summary>
    private const string Region = "us-west-2";

    /// <param name="folder">A store in the cloud, or a folder in it: "store/folder".</param>
    /// <param name="file">A file there.</param>
    /// <param name="callback">Gets the content, or null if the file cannot be fetched.</param>
    public static void Fetch(string folder, string file, Action<byte[]?> callback) =>
        Online.Ask(
            "fetch a clip's file",
            services => services.Rest?.GetS3Object(folder, file, Region) ?? services.ObjectStore.Read(folder, file),
            answer => callback(answer.Value),
            RequestTimeout.File
        );
}
