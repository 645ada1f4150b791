namespace Pelloria.Game;

/// <summary>Chooses the music with which a level begins, and stops it for players who want none.</summary>
internal static class LevelMusic
{
    /// <summary>How many levels have taken a turn since the game was started. Those with a boss take none.</summary>
    private static int nextTurn;

    /// <summary>
    /// Bosses and seasons have music of their own. Otherwise three pieces take turns from level to level.
    /// </summary>
    public static string ChooseNext(LevelScreen screen)
    {
        var clips = BoardClips.Instance;
        var hasBoss = screen.BossCharacter != null && screen.BossCharacter.ActiveInTree;
        if (hasBoss)
            return clips.BossMusic;

        // Levels of a season take a turn, too.
        var turn = nextTurn++;
        // All seasons but Easter share the music of Halloween.
        var hasSeasonMusic = Seasons.AreOn && !Seasons.Current.Contains("Easter");
        if (hasSeasonMusic)
            return clips.HalloweenMusic;
        return clips.LevelMusic[turn % clips.LevelMusic.Count];
    }

    /// <summary>Plays the level's music, or stops it if the player has switched music off.</summary>
    internal static void Play(LevelScreen screen)
    {
        if (screen.Music == null)
            return;
        if (AudioManager.IsMusicOn)
            screen.Music.Play();
        else
            screen.Music.Stop();
    }

    /// <summary>The player has switched the music on or off in the middle of a level.</summary>
    internal static void OnMusicSwitched(bool isOn)
    {
        var music = LevelScreen.Instance != null ? LevelScreen.Instance.Music : null;
        if (music == null)
            return;
        if (!isOn)
            music.Stop();
        else if (!music.IsPlaying)
            music.Play();
    }
}
