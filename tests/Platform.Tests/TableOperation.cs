namespace Pelloria.Platform.Tests;

/// <summary>What can be done with a table of the cloud, by the cloud's own names.</summary>
internal enum TableOperation
{
    Scan,
    Query,
    PutItem,
    UpdateItem,
    DeleteItem,
}
