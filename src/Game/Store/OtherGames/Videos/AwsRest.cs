using System.Text;

namespace Pelloria.Game;

/// <summary>Fetches the files of the makers' own clips.</summary>
public sealed class AwsRest : Singleton<AwsRest>
{
    /// <param name="bucketWithPath">Folders may stand behind the bucket: "bucket/folder".</param>
    /// <param name="objectKey">The file.</param>
    /// <param name="returnText">It is a text.</param>
    /// <param name="region">Where the bucket stands; only the makers' own server asks for it.</param>
    /// <param name="callback">Whether there is such a file, its content, and its text if wanted.</param>
    public void GetS3Object(string bucketWithPath, string objectKey, bool returnText, string region, Action<bool, byte[], string>? callback) =>
        Online.Ask("fetch a clip's file", services => services.Rest?.GetS3Object(bucketWithPath, objectKey, region) ?? services.ObjectStore.Read(bucketWithPath, objectKey),
            answer => callback?.Invoke(answer.Value is not null, answer.Value ?? [], returnText && answer.Value is { } bytes ? Encoding.UTF8.GetString(bytes) : ""), RequestTimeout.File);
}
