using System.Runtime.CompilerServices;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// The C# events of leagues and timers are static. Objects that do not stop listening to them would stay in memory when
/// their game has ended.
/// </summary>
public sealed class EndedGameTests : WindowPlayTest
{
    [Fact]
    public void A_map_that_has_ended_leaves_memory()
    {
        var ended = EndMap();
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        Assert.False(ended.TryGetTarget(out _));
    }

    /// <summary>A method of its own: what a running one has in hand stays in memory.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference<MapScreen> EndMap()
    {
        OpenMap(2);
        var map = new WeakReference<MapScreen>(MapScreen.Instance!);
        Restart();
        return map;
    }
}
