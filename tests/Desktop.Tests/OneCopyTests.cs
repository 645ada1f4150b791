/*
 * Checks how SingleInstance guards a folder: whoever gets an object from TryAcquire holds the
 * folder until disposing it, and a refused TryAcquire returns null and makes WasCalled true for
 * the holder.
 */
using Xunit;

namespace Pelloria.Desktop.Tests;

/// <summary>Only one copy of the game may run with a player's folder.</summary>
public sealed class OneCopyTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("pelloria-copy-").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void A_second_copy_on_the_same_folder_calls_the_first_one_and_leaves()
    {
        using (var first = SingleInstance.TryAcquire(folder)!)
        {
            Assert.False(first.WasCalled());
            Assert.Null(SingleInstance.TryAcquire(folder));
            // The call need not have arrived when TryAcquire returns, so WasCalled is polled for
            // up to five seconds.
            Assert.True(SpinWait.SpinUntil(first.WasCalled, 5000));
            Assert.Null(SingleInstance.TryAcquire(folder));
            Assert.True(SpinWait.SpinUntil(first.WasCalled, 5000));
        }

        using var next = SingleInstance.TryAcquire(folder);
        Assert.NotNull(next);
    }

    [Fact]
    public async Task Who_starts_the_game_again_while_it_still_saves_waits_for_it()
    {
        var first = SingleInstance.TryAcquire(folder)!;
        // A game that has been closed answers no calls while it saves.
        first.StopAnswering();
        var next = Task.Run(() => SingleInstance.TryAcquire(folder));
        await Task.Delay(200);
        // A holder that no longer answers makes the newcomer wait instead of returning null; only
        // Dispose below lets it finish.
        Assert.False(next.IsCompleted);
        first.Dispose();
        using var second = await next;
        Assert.NotNull(second);
    }
}
