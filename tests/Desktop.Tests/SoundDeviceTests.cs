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
        if (isBackBeforeThePlayer)
            AwaitReturn(device, isAway: true);
        device.SetPaused(false);
        device.IsThere = true;
        if (!isBackBeforeThePlayer)
            AwaitReturn(device, isAway: false);
        device.SetPaused(false);
        Assert.True(device is { IsConnected: true, IsPaused: false });
    }

    [Fact]
    public void Sound_goes_to_headphones_that_are_connected_while_the_game_runs()
    {
        const int microphones = 0x19D5,
            output = 0x19D4;
        var device = new Server();
        Assert.True(SpinWait.SpinUntil(() => device.TryComeBack() || device.Note is not null, 10_000));
        device.Note!(0x19D6, microphones, 0, 0, 0, 0);
        Assert.False(SpinWait.SpinUntil(device.TryComeBack, 1_500));
        // Others may follow while the first is being opened.
        device.WhileOpening = () => device.Note(0x19D6, output, 0, 0, 0, 0);
        device.Note(0x19D6, output, 0, 0, 0, 0);
        AwaitReturn(device, isAway: false);
        AwaitReturn(device, isAway: false);
        Assert.False(SpinWait.SpinUntil(device.TryComeBack, 1_500));
    }

    private static void AwaitReturn(Server device, bool isAway) =>
        Assert.True(
            SpinWait.SpinUntil(
                () =>
                {
                    device.SetPaused(isAway);
                    return device.TryComeBack();
                },
                10_000
            )
        );

    /// <summary>As the sound library does it: a lost device hears nothing, and is opened anew as it was.</summary>
    private sealed class Server : SoundDevice
    {
        private readonly Turn pause,
            resume;
        private readonly Reopen reopen;
        private readonly Listen listen;
        private readonly Choose choose;

        internal Server()
        {
            pause = _ => IsPaused |= IsConnected;
            resume = _ => IsPaused &= !IsConnected;
            reopen = (_, _, _) =>
            {
                WhileOpening?.Invoke();
                WhileOpening = null;
                return (byte)((IsConnected = IsThere) ? 1 : 0);
            };
            listen = (note, _) => Note = note;
            choose = (_, in _, _) => 1;
        }

        internal bool IsThere { get; set; } = true;

        internal bool IsConnected { get; set; } = true;

        internal bool IsPaused { get; private set; }

        /// <summary>What it calls when the system changes.</summary>
        internal SystemChange? Note { get; private set; }

        internal Action? WhileOpening { get; set; }

        protected override bool FollowsSystem => false;

        protected override nint Current => 1;

        protected override bool IsStillConnected(nint device) => IsConnected;

        protected override nint Find(nint device, string function) =>
            function switch
            {
                "alcDevicePauseSOFT" => Marshal.GetFunctionPointerForDelegate(pause),
                "alcDeviceResumeSOFT" => Marshal.GetFunctionPointerForDelegate(resume),
                "alcEventCallbackSOFT" => Marshal.GetFunctionPointerForDelegate(listen),
                "alcEventControlSOFT" => Marshal.GetFunctionPointerForDelegate(choose),
                _ => Marshal.GetFunctionPointerForDelegate(reopen),
            };
    }
}
