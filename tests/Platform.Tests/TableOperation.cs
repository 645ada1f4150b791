namespace Pelloria.Platform.Tests;

/// <summary>What can be done with a table of the cloud, by the cloud's own names.</summary>
internal enum TableOperation
{
    Scan,
    Query,

    /// <summary>Writes a whole row, in place of the one with the same key if there is one.</summary>
    PutItem,

    /// <summary>Changes some values of a row.</summary>
    UpdateItem,
    DeleteItem,
}
