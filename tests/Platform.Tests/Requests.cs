using Xunit;

namespace Pelloria.Platform.Tests;

/// <summary>What tests of the tables and buckets ask in many places.</summary>
internal static class Requests
{
    /// <summary>The request must fail, and say so in this way.</summary>
    internal static async Task AssertFails(Outcome expected, Func<Task> request) =>
        Assert.Equal(expected, (await Assert.ThrowsAsync<RequestFailedException>(request)).Outcome);

    /// <param name="ask">Asks for the page that begins at a row; null stands for the first page.</param>
    internal static async Task<List<Page>> ReadPages(Func<Row?, Task<Page>> ask)
    {
        List<Page> pages = [];
        Row? from = null;
        do
        {
            pages.Add(await ask(from));
            from = pages[^1].Next;
        } while (from is not null);
        return pages;
    }
}
