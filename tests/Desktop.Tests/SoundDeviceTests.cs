using System.Runtime.InteropServices;
using Xunit;

namespace Pelloria.Desktop.Tests;

/// <summary>
/// The device that plays the game's sounds may go and come back, and headphones may be connected. The sound library is
/// played by a stand-in.
/// </summary>
public sealed class SoundDeviceTests
{
    /// <summary>What the sound library calls with: another device is the usual one now.</summary>
    private const int UsualDeviceChanged = 0x19D6;

    /// <summary>Kinds of devices.</summary>
    private const int Microphone = 0x19D5,
        Speaker = 0x19D4;

    /// <param name="isBackBeforeThePlayer">The device is plugged in again while the player is still away, and not only
    /// later.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_device_that_went_while_the_game_was_away_is_heard_again(bool isBackBeforeThePlayer)
    {
        var device = new FakeDevice();
        // The player leaves the game, and then the device goes.
        device.SetPaused(true);
        device.IsConnected = false;
        device.IsPluggedIn = isBackBeforeThePlayer;
        if (isBackBeforeThePlayer)
            AwaitSound(device, isAway: true);

        // The player comes back to the game.
        device.SetPaused(false);
        device.IsPluggedIn = true;
        if (!isBackBeforeThePlayer)
            AwaitSound(device, isAway: false);
        device.SetPaused(false);
        Assert.True(device is { IsConnected: true, IsPaused: false });
    }

    [Fact]
    public void Sound_goes_to_headphones_that_are_connected_while_the_game_runs()
    {
        var device = new FakeDevice();
        Assert.True(SpinWait.SpinUntil(() => device.TryRecover() || device.Note is not null, 10_000));

        // A microphone changes nothing.
        device.Note!(UsualDeviceChanged, Microphone, 0, 0, 0, 0);
        Assert.False(SpinWait.SpinUntil(device.TryRecover, 1_500));

        // Other headphones are connected while the first ones are being opened: the device is opened twice.
        device.WhileOpening = () => device.Note(UsualDeviceChanged, Speaker, 0, 0, 0, 0);
        device.Note(UsualDeviceChanged, Speaker, 0, 0, 0, 0);
        AwaitSound(device, isAway: false);
        AwaitSound(device, isAway: false);
        Assert.False(SpinWait.SpinUntil(device.TryRecover, 1_500));
    }

    /// <summary>Waits until the device has been opened anew.</summary>
    /// <param name="isAway">The player looks at another program.</param>
    private static void AwaitSound(FakeDevice device, bool isAway) =>
        Assert.True(
            SpinWait.SpinUntil(
                () =>
                {
                    device.SetPaused(isAway);
                    return device.TryRecover();
                },
                10_000
            )
        );

    /// <summary>
    /// Acts as the sound library does: a lost device can be neither paused nor resumed, and is paused or not when it is
    /// opened anew, as it was before.
    /// </summary>
    private sealed class FakeDevice : SoundDevice
    {
        private readonly AudioLibrary.PauseOrResume pause,
            resume;
        private readonly AudioLibrary.ReopenDevice reopen;
        private readonly AudioLibrary.SetEventCallback setCallback;
        private readonly AudioLibrary.ChooseEvents chooseEvents;

        internal FakeDevice()
        {
            pause = _ => IsPaused |= IsConnected;
            resume = _ => IsPaused &= !IsConnected;
            reopen = (_, _, _) =>
            {
                WhileOpening?.Invoke();
                WhileOpening = null;
                return (byte)((IsConnected = IsPluggedIn) ? 1 : 0);
            };
            setCallback = (note, _) => Note = note;
            chooseEvents = (_, in _, _) => 1;
        }

        /// <summary>There is a device that can be opened.</summary>
        internal bool IsPluggedIn { get; set; } = true;

        /// <summary>The device that was opened last still plays.</summary>
        internal bool IsConnected { get; set; } = true;

        internal bool IsPaused { get; private set; }

        /// <summary>What the sound library calls when devices come or go.</summary>
        internal AudioLibrary.EventCallback? Note { get; private set; }

        /// <summary>Happens once, while the device is being opened.</summary>
        internal Action? WhileOpening { get; set; }

        protected override bool FollowsSystem => false;

        protected override nint Current => 1;

        protected override bool IsStillConnected(nint device) => IsConnected;

        protected override nint FindAddress(nint device, string function) =>
            function switch
            {
                "alcDevicePauseSOFT" => Marshal.GetFunctionPointerForDelegate(pause),
                "alcDeviceResumeSOFT" => Marshal.GetFunctionPointerForDelegate(resume),
                "alcEventCallbackSOFT" => Marshal.GetFunctionPointerForDelegate(setCallback),
                "alcEventControlSOFT" => Marshal.GetFunctionPointerForDelegate(chooseEvents),
                _ => Marshal.GetFunctionPointerForDelegate(reopen),
            };
    }
}
