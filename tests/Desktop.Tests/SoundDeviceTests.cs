using System.Runtime.InteropServices;
using Xunit;

namespace Pelloria.Desktop.Tests;

public sealed class SoundDeviceTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_device_that_went_while_the_game_was_away_is_heard_again(bool isBackBeforeThePlayer)
    {
        var device = new Server();
        device.SetPaused(true);
        (device.IsConnected, device.IsThere) = (false, isBackBeforeThePlayer);
        if (isBackBeforeThePlayer) AwaitReturn(device, isAway: true);
        device.SetPaused(false);
        device.IsThere = true;
        if (!isBackBeforeThePlayer) AwaitReturn(device, isAway: false);
        device.SetPaused(false);
        Assert.True(device is { IsConnected: true, IsPaused: false });
    }

    private static void AwaitReturn(Server device, bool isAway) => Assert.True(SpinWait.SpinUntil(() =>
    {
        device.SetPaused(isAway);
        return device.HasComeBack();
    }, 10_000));

    /// <summary>As the sound library does it: a lost device hears nothing, and is opened anew as it was.</summary>
    private sealed class Server : SoundDevice
    {
        private readonly Turn pause, resume;
        private readonly Reopen reopen;

        internal Server()
        {
            pause = _ => IsPaused |= IsConnected;
            resume = _ => IsPaused &= !IsConnected;
            reopen = (_, _, _) => (byte)((IsConnected = IsThere) ? 1 : 0);
        }

        internal bool IsThere { get; set; } = true;

        internal bool IsConnected { get; set; } = true;

        internal bool IsPaused { get; private set; }

        protected override nint Current => 1;

        protected override bool IsStillConnected(nint device) => IsConnected;

        protected override nint Find(nint device, string function) => function switch
        {
            "alcDevicePauseSOFT" => Marshal.GetFunctionPointerForDelegate(pause),
            "alcDeviceResumeSOFT" => Marshal.GetFunctionPointerForDelegate(resume),
            _ => Marshal.GetFunctionPointerForDelegate(reopen),
        };
    }
}
