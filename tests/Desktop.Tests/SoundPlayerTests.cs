/*
 * Runs ClipMaker and SoundPlayer against two fake devices, with no real sound hardware.
 * PreloadSounds returns while clips are still being loaded, so the tests poll the counters of the
 * fakes with a time limit. Load gives back null in both fakes: what counts is how often and when
 * it is called. Closing the gate, or shutting the player down, ends the loading.
 */
using System.Diagnostics;
using Microsoft.Xna.Framework.Audio;
using Xunit;

namespace Pelloria.Desktop.Tests;

/// <summary>
/// Clips are made ready beside the game and handed to the device one by one. That must neither hold the game up nor go
/// on when it ends.
/// </summary>
[Collection("content folder")]
public sealed class SoundPlayerTests
{
    [Fact]
    public void Once_the_game_leaves_no_clip_is_on_its_way_to_the_device()
    {
        var device = new SlowDevice(TimeSpan.FromMilliseconds(20));
        var clips = new ClipMaker(device);
        clips.PreloadSounds();
        // The third clip must be under way, so that the gate is closed in the middle of a Load.
        Assert.True(SpinWait.SpinUntil(() => device is { Begun: > 2, IsBusy: true }, 10_000));
        clips.Gate.Close();
        // Read straight after Close: a clip still being loaded would show here as busy, so Close
        // has to wait for it.
        var begun = device.Begun;
        var isBusy = device.IsBusy;
        // Ten times as long as a clip takes, so a further one would raise the count.
        Thread.Sleep(200);
        Assert.False(isBusy);
        Assert.Equal(begun, device.Begun);
    }

    [Fact]
    public void A_device_that_hangs_keeps_nobody_in_the_game()
    {
        var device = new SlowDevice(TimeSpan.FromSeconds(20));
        var clips = new ClipMaker(device);
        clips.PreloadSounds();
        Assert.True(SpinWait.SpinUntil(() => device.IsBusy, 10_000));
        var leaving = Stopwatch.StartNew();
        clips.Gate.Close();
        // Load hangs for 20 seconds, so Close must give up waiting well before it is done.
        Assert.InRange(leaving.Elapsed.TotalSeconds, 0, 10);
    }

    [Fact]
    public void Without_a_device_music_waits_for_one_and_other_sounds_do_not()
    {
        const string clip = "tap";
        var device = new LateDevice();
        var clips = new ClipMaker(device);
        clips.PreloadSounds();
        var player = new SoundPlayer(clips);
        var music = player.Play(clip, 1, loop: true);
        Assert.True(music is not null);
        Assert.True(player.Play(clip, 1, loop: false) is null);
        player.Update(isPaused: false);
        Thread.Sleep(200);
        Assert.Equal(0, device.Made);
        device.IsThere = true;
        // Nobody calls PreloadSounds again: loading has to begin by itself once the device can be
        // opened.
        Assert.True(SpinWait.SpinUntil(() => device.Made > 3, 20_000));
        Assert.NotNull(player.Play(clip, 1, loop: false));
        player.ShutDown();
    }

    /// <param name="lacksDevice">The first clip finds no device. Otherwise something is wrong with that clip.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_clip_that_cannot_be_made_silences_others_only_if_there_is_no_device(bool lacksDevice)
    {
        var device = new LateDevice
        {
            IsThere = true,
            Fault = lacksDevice ? new NoAudioHardwareException("none") : new OverflowException(),
        };
        var clips = new ClipMaker(device);
        clips.PreloadSounds();
        // Without a device the whole wait is spent, so it is short. The faulty clip counts too:
        // more than 3 means that at least three others followed it.
        var areOthersMade = SpinWait.SpinUntil(() => device.Made > 3, lacksDevice ? 500 : 20_000);
        Assert.Equal(!lacksDevice, areOthersMade);
        clips.Gate.Close();
    }

    /// <summary>A computer to which headphones are connected later.</summary>
    private sealed class LateDevice : ISoundHardware
    {
        private volatile int made;

        internal int Made => made;

        internal bool IsThere { get; set; }

        /// <summary>What happens to the first clip.</summary>
        internal Exception? Fault { get; init; }

        public bool MayBeMissing => true;

        public bool CanBeOpened() => IsThere;

        /// <summary>
        /// The count rises before the throw, so only the first call can fail.
        /// </summary>
        public SoundEffect? Load(byte[] samples) => made++ == 0 && Fault is not null ? throw Fault : null;
    }

    /// <summary>A device that takes so long for each clip.</summary>
    private sealed class SlowDevice(TimeSpan time) : ISoundHardware
    {
        private volatile int begun;
        private volatile bool isBusy;

        internal int Begun => begun;

        internal bool IsBusy => isBusy;

        public bool MayBeMissing => false;

        public bool CanBeOpened() => true;

        public SoundEffect? Load(byte[] samples)
        {
            isBusy = true;
            begun++;
            Thread.Sleep(time);
            isBusy = false;
            return null;
        }
    }
}
