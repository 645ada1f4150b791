using Pelloria.Engine;
using Pelloria.Tools.DeviceHistories;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// Random stories of players and devices, with networks and games that fail: a sample of what
/// <c>tools/DeviceHistories</c> plays by the thousand. Each seed stands for another story.
/// </summary>
public sealed class HistoryTests : IDisposable
{
    static HistoryTests() => StageTest.SetUp();

    [Theory]
    [InlineData(11)]
    [InlineData(12)]
    [InlineData(1035)]
    [InlineData(2660)]
    [InlineData(2, true)]
    [InlineData(4, true)]
    public void Two_devices_come_to_hold_the_same_and_nothing_is_lost(int seed, bool hasLeagues = false)
    {
        using var history = new OnePlayerHistory(seed, hasLeagues);
        var faults = history.Play();
        Assert.True(faults.Count == 0, string.Join('\n', faults.Concat(history.Story)));
    }

    [Theory]
    [InlineData(6)]
    [InlineData(25)]
    public void Players_who_share_devices_find_what_is_theirs(int seed)
    {
        using var history = new SharedDevicesHistory(seed);
        var faults = history.Play();
        Assert.True(faults.Count == 0, string.Join('\n', faults.Concat(history.Story)));
    }

    public void Dispose() => Stage.CurrentOrNone?.Dispose();
}
