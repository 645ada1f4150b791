using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

/// <summary>The sounds of taps, the map's music, and the switches for both.</summary>
public sealed class TapAndSoundTests : ScreenTest
{
    private readonly Speaker speaker = new();

    public TapAndSoundTests() => Stage.Service<SoundService>().Output = speaker;

    private static GameUIController Shell => GameUIController.Instance;

    [Fact]
    public void A_tap_sounds_and_sparkles_and_round_buttons_have_a_sound_of_their_own()
    {
        var button = new SceneObject("btn-buy", Push("Offer")).Add<Button>();
        Shell.OnButtonTap(button);
        Assert.Equal("Offer_Offer", CrashNotes.Last);
        Assert.NotNull(button.Object.GetInChildren<ParticleView>());
        Shell.PlayRoundTapSound();
        Stage.Run(0.1f);
        Shell.PlayTapSound();
        Assert.Equal(["tap", "tapRound", "tap"], speaker.Heard);

        AudioManager.SetSound(false);
        Shell.OnButtonTap(button);
        Shell.PlayPopupSound();
        Assert.Equal(3, speaker.Heard.Count);

        // The sparkle was destroyed with its button, and the next button has one again.
        EngineObject.Destroy(button.Object);
        var next = new SceneObject("btn-next").Add<Button>();
        Shell.OnButtonTap(next);
        Assert.NotNull(next.Object.GetInChildren<ParticleView>());
    }

    /// <summary>Seconds away from the game, and whether the other games may be shown again.</summary>
    [Theory]
    [InlineData(121, true)]
    [InlineData(120, false)]
    public void Other_games_are_shown_again_after_two_minutes_away(int seconds, bool mayShow)
    {
        Stage.Run(11);
        OtherGamesController.Instance.Limit.OnGamesShown();
        Stage.SetFocus(false);
        Stage.Run(seconds);
        Stage.SetFocus(true);
        Assert.Equal(mayShow, OtherGamesController.Instance.Limit.MayShowGames);
    }

    /// <summary>They are stored the other way round: 1 for a switch that is off.</summary>
    [Fact]
    public void Switches_are_stored_and_a_video_only_borrows_them()
    {
        Assert.True(AudioManager.IsSoundOn && AudioManager.IsMusicOn);
        var changes = new List<string>();
        AudioManager.OnMusicChanged += on => changes.Add($"music {on}");
        AudioManager.OnSoundChanged += on => changes.Add($"sound {on}");
        AudioManager.ToggleMusic();

        // A video begins and ends.
        AudioManager.AllowSound(isAllowed: false);
        Assert.Equal((0f, false), (Sounds.Volume, AudioManager.IsSoundOn));
        AudioManager.AllowSound(isAllowed: true);
        Assert.Equal((1f, true), (Sounds.Volume, AudioManager.IsSoundOn));
        Assert.False(AudioManager.IsMusicOn);

        // The video tells of both switches, at its beginning and its end.
        Assert.Equal(["music False", "music False", "sound False", "music False", "sound True"], changes);
        Assert.Equal((0, 1), (Settings.GetInt("isSoundEnabled"), Settings.GetInt("isMusicEnabled")));
    }

    [Fact]
    public void The_maps_music_fades_out_for_a_level_and_comes_back()
    {
        var music = Shell.MenuMusic!;
        Assert.True(music.IsPlaying);
        Shell.FadeOutMenuMusic(1);
        Stage.Run(0.5f);
        Assert.InRange(music.Volume, 0.4f, 0.6f);
        Stage.Run(0.6f);
        Assert.Equal((false, 1f), (music.IsPlaying, music.Volume));

        Stack.HideMap();
        Open("EpisodeScreen");
        Stage.Step();
        Assert.True(music.IsPlaying);

        // The player comes back so soon that the music has not gone yet.
        Shell.FadeOutMenuMusic(1);
        Stage.Run(0.5f);
        Open("EpisodeScreen").SetActive(false);
        Open("EpisodeScreen");
        Stage.Run(1);
        Assert.Equal((true, 1f), (music.IsPlaying, music.Volume));

        // The player switches it off and on in the settings, which lie over the map.
        AudioManager.ToggleMusic();
        Assert.False(music.IsPlaying);
        AudioManager.ToggleMusic();
        Assert.True(music.IsPlaying);
    }

    [Fact]
    public void Music_of_a_screen_follows_the_switch()
    {
        var screen = new SceneObject("screen");
        screen.SetActive(false);
        var source = screen.Add<SoundSource>();
        screen.Add<ScreenMusic>().Clip = "themeSample";
        screen.SetActive(true);
        Assert.True(source.IsPlaying && source.Loop);
        AudioManager.SetMusic(false);
        Assert.False(source.IsPlaying);
        AudioManager.SetMusic(true);
        Assert.True(source.IsPlaying);
    }

    /// <summary>Notes the clips that are played.</summary>
    private sealed class Speaker : ISoundOutput
    {
        internal List<string> Heard { get; } = [];

        public ISoundInstance? Play(string clip, float volume, bool loop)
        {
            Heard.Add(clip);
            return null;
        }
    }
}
