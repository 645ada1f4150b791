using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Shell;

public sealed class TapAndSoundTests : ScreenTests
{
    private readonly Speaker speaker = new();

    public TapAndSoundTests() => Stage.Service<SoundService>().Output = speaker;

    private static GameUIController Shell => GameUIController.Instance;

    [Fact]
    public void A_tap_sounds_and_sparkles_and_round_buttons_have_a_sound_of_their_own()
    {
        var button = new SceneObject("btn-buy", Push("Offer")).Add<Button>();
        Shell.OnButtonTap(button);
        Assert.Equal("Offer_Offer", FirebaseController.Instance.LastCrashLog);
        Assert.NotNull(button.Object.GetBelow<ParticleView>());
        Shell.PlayRoundTapSound();
        Stage.Run(0.1f);
        Shell.PlayTapSound();
        Assert.Equal(["tap", "tapRound", "tap"], speaker.Heard);
        AudioManager.SetSound(false);
        Shell.OnButtonTap(button);
        Shell.PlayPopupSound();
        Assert.Equal(3, speaker.Heard.Count);

        // The button's window takes its sparkle along, and the next button has one again.
        EngineObject.Destroy(button.Object);
        var next = new SceneObject("btn-next").Add<Button>();
        Shell.OnButtonTap(next);
        Assert.NotNull(next.Object.GetBelow<ParticleView>());
    }

    [Theory]
    [InlineData(121, true)]
    [InlineData(120, false)]
    public void Offers_come_back_after_two_minutes_away(int away, bool isNew)
    {
        Stage.Run(11);
        Shell.NoteOtherGamesShown();
        Stage.SetFocus(false);
        Stage.Run(away);
        Stage.SetFocus(true);
        Assert.Equal(isNew, Shell.CanShowOtherGames);
    }

    [Fact]
    public void Switches_are_kept_inverted_and_a_video_only_borrows_them()
    {
        Assert.True(AudioManager.IsSoundOn && AudioManager.IsMusicOn);
        var told = new List<string>();
        AudioManager.OnMusicChanged += on => told.Add($"music {on}");
        AudioManager.OnSoundChanged += on => told.Add($"sound {on}");
        AudioManager.ToggleMusic();
        AudioManager.AllowSound(false);
        Assert.Equal((0f, false), (Sounds.Volume, AudioManager.IsSoundOn));
        AudioManager.AllowSound(true);
        Assert.Equal((1f, true, false), (Sounds.Volume, AudioManager.IsSoundOn, AudioManager.IsMusicOn));
        Assert.Equal(["music False", "music False", "sound False", "music False", "sound True"], told);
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
        // Back so soon that it has not gone yet.
        Shell.FadeOutMenuMusic(1);
        Stage.Run(0.5f);
        Open("EpisodeScreen").SetActive(false);
        Open("EpisodeScreen");
        Stage.Run(1);
        Assert.Equal((true, 1f), (music.IsPlaying, music.Volume));
        // The settings lie over the map.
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
