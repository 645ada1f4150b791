using System.Runtime.CompilerServices;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Connects the game to a real cloud, if build values name one: tables, files and the player's id then come from there,
/// and no longer from the invented world on this machine.
/// </summary>
/// <param name="switches">What testers do to the services.</param>
/// <param name="owned">Gets what has to be closed with the game.</param>
internal sealed class CloudServices(Online online, OnlineSwitches switches, List<IDisposable> owned)
{
    internal void Replace(Services services)
    {
        if (CloudBuild.DataApi.IsSet)
            UseDataApi(services);
        else
            UseCloud(services);
    }

    // These two methods are not inlined, so that the packages of one way to the cloud are not loaded for the other.
    [MethodImpl(MethodImplOptions.NoInlining)]
    private void UseCloud(Services services)
    {
        var identity = new PoolIdentity(CloudBuild.Cloud, online.Stage.DataFolder);
        var tables = new DynamoTables(CloudBuild.Cloud, identity.Keys, () => switches.PageSize);
        owned.Add(tables);
        var files = new BucketObjectStore(CloudBuild.Cloud, identity.Keys);
        owned.Add(files);
        services.Identity = identity;
        services.Tables = new CheckedTables(tables);
        services.ObjectStore = new CheckedObjectStore(files);
    }

    /// <summary>The makers' own server stands between the game and the cloud: it hands requests on, and gives keys for
    /// files.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private void UseDataApi(Services services)
    {
        var connection = new DataApiConnection(CloudBuild.DataApi, online.Stage.DataFolder)
        {
            Player = () => UserProfile.PlayerId,
        };
        connection.LevelsDiffer += () => online.RunOnMainThread(LevelComparison.CompareOnce);
        var tables = new DataApiTables(connection, () => switches.PageSize);
        owned.Add(tables);
        var files = new DirectCloud(CloudBuild.DataApi, DirectCloudEnvironment.Live, CloudBuild.Cloud.ObjectsAddress);
        owned.Add(files);
        services.Identity = connection;
        services.Tables = new CheckedTables(tables);
        services.ObjectStore = new CheckedObjectStore(files);
        // The developer panel also asks this server for what only it has.
        services.DirectCloud = files;
    }
}
