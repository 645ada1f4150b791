using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Downloads the files of the videos about the maker's other games, and their list.</summary>
public static class HouseVideoCloud
{
    /// <summary>A store in the cloud, and a folder there.</summary>
    private const string VideoFolder = "windowsvideoads/video";

    /// <summary>Downloads a video, its picture, or the list of all videos.</summary>
    /// <param name="owner">If this component is gone when the file comes, nothing happens.</param>
    /// <param name="file">Its name.</param>
    /// <param name="callback">Gets the content, or null if the file cannot be fetched.</param>
    internal static void FetchFor(Component owner, string file, Action<byte[]?> callback) =>
        Fetch(VideoFolder, file, data =>
        {
            if (owner != null)
                callback(data);
        });

    /// <param name="folder">A store in the cloud, or a folder in it: "store/folder".</param>
    /// <param name="file">A file there.</param>
    /// <param name="callback">Gets the content, or null if the file cannot be fetched.</param>
    public static void Fetch(string folder, string file, Action<byte[]?> callback) =>
        Online.Send(
            "fetch a clip's file",
            services => services.ObjectStore.Read(folder, file),
            answer => callback(answer.Value),
            RequestTimeout.File
        );
}
