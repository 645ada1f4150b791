namespace Pelloria.Platform;

/// <summary>
/// The cloud's services exist twice, live and for tests. This says in which regions one of the two is, and which path
/// of the makers' server gives keys for it.
/// </summary>
public sealed record DirectCloudEnvironment(string KeyServerPath, string TablesRegion, string ObjectsRegion)
{
    public static DirectCloudEnvironment Live { get; } = new("/vovavazu/talapi/", "us-west-2", "us-west-2");

    public static DirectCloudEnvironment Test { get; } = new("/vizazure2/talapi/", "us-east-1", "ap-northeast-1");
}
