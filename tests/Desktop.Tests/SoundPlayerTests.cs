using System.Diagnostics;
using Microsoft.Xna.Framework.Audio;
using Xunit;

namespace Pelloria.Desktop.Tests;

[Collection("content folder")]
public sealed class SoundPlayerTests
{
    [Fact]
    public void Once_the_game_leaves_no_clip_is_on_its_way_to_the_device()
    {
        var player = new SlowDevice(TimeSpan.FromMilliseconds(20));
        player.Prepare();
        Assert.True(SpinWait.SpinUntil(() => player is { Begun: > 2, IsBusy: true }, 10_000));
        player.ShutDown();
        var (begun, isBusy) = (player.Begun, player.IsBusy);
        Thread.Sleep(200);
        Assert.Equal((false, begun), (isBusy, player.Begun));
    }

    [Fact]
    public void A_device_that_hangs_keeps_nobody_in_the_game()
    {
        var player = new SlowDevice(TimeSpan.FromSeconds(20));
        player.Prepare();
        Assert.True(SpinWait.SpinUntil(() => player.IsBusy, 10_000));
        var leaving = Stopwatch.StartNew();
        player.ShutDown();
        Assert.InRange(leaving.Elapsed.TotalSeconds, 0, 10);
    }

    private sealed class SlowDevice(TimeSpan time) : SoundPlayer
    {
        private volatile int begun;
        private volatile bool isBusy;

        internal int Begun => begun;

        internal bool IsBusy => isBusy;

        protected override SoundEffect? CreateEffect(byte[] samples)
        {
            (isBusy, begun) = (true, begun + 1);
            Thread.Sleep(time);
            isBusy = false;
            return null;
        }
    }
}
