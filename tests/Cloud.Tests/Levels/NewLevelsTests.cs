/*
 * Plays through an update of the levels from end to end: a temporary folder takes the place of the
 * buckets, a row in the cloud's table raises the number of levels, and a simulated player then
 * taps through the game. The files are written before the object store is pointed at the folder
 * and the session begins, so the game finds them complete when it looks. Each published level
 * carries a telling number of moves, and the pair of level and moves read during play proves which
 * file was used.
 */
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// The makers mend the last level of this version, and add an episode after it. The player wins the mended level, and
/// the first of the new ones.
/// </summary>
public sealed class NewLevelsTests : WindowPlayTest
{
    /// <summary>Levels of an episode.</summary>
    private const int Length = 40;

    /// <summary>Moves by which the levels can be told apart.</summary>
    private const int MovesOfMended = 61,
        MovesOfNew = 62;

    private static readonly int Last = LastEpisode.Level,
        NewEpisode = LastEpisode.Number + 1;

    /// <summary>The folder that stands for the makers' buckets.</summary>
    private readonly string buckets = Directory.CreateTempSubdirectory("pelloria-new-levels-").FullName;

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(buckets, true);
    }

    [Fact]
    public void A_mended_level_and_a_new_land_are_played_one_after_the_other()
    {
        PublishLevels();
        OpenMap(Last);
        Online.Current.Services.ObjectStore = new CheckedObjectStore(new FolderObjectStore(buckets));
        var row = new Row
        {
            ["AppVersion"] = BuildInfo.Version,
            ["Platform"] = BuildInfo.Platform,
            ["TotalLevels"] = Last + Length,
        };
        // The new total has to be in the table before the session begins below, since the wait
        // after it ends only when the profile shows that total.
        Online.Send("tell of new levels", services => services.Tables.ReplaceRows("PL_EpisodeUpdate", [row]));
        CloudGateway.Instance.BeginSession();
        Until(() => UserProfile.TotalLevels == Last + Length);
        Assert.Equal(Last + Length, UserProfile.TotalLevels);

        // The number of moves matters as much as the level: 61 shows that the mended file was
        // played and not the level of the build, 62 that the next one came from the new episode.
        Assert.Equal((Last, MovesOfMended), WinNextLevel());
        Assert.Equal((Last + 1, MovesOfNew), WinNextLevel());
    }

    private void Publish(string file, string text)
    {
        var path = Path.Combine(buckets, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    /// <summary>
    /// Replacing text that isn't there would return the level unchanged without a word, so the
    /// assertion first makes sure that the usual 9 moves are in it.
    /// </summary>
    private static string LevelWith(int moves)
    {
        const string usualMoves = "<NoOfMoves>9<";
        Assert.Contains(usualMoves, SmallLevel);
        return SmallLevel.Replace(usualMoves, $"<NoOfMoves>{moves}<", StringComparison.Ordinal);
    }

    private void PublishLevels()
    {
        // One version above the included one, because only higher versions count as mended.
        Publish($"pllevels/Version-{LevelFixes.IncludedVersion + 1}/Level-{Last}.xml", LevelWith(MovesOfMended));
        var folder = $"pl-runtime-episode/pl-episode-{NewEpisode}-xmls/";
        Publish(
            $"{folder}Episode-{NewEpisode}.xml",
            $"""
            <Episode>
              <TotalLevels value="{Length}"/>
              <EpisodeNumber value="{NewEpisode}"/>
              <EpisodeName value="New"/>
              <UnlockReward id="1" count="2"/>
              <AlternateLevels>
                <LevelNos value=""/>
                <NonDailyPlaying day="0" interval="0"/>
                <Easy staticCount="0" interval="0" paying="0" payingInterval="0"/>
                <superAlternate day="0" interval="0"/>
              </AlternateLevels>
              <LoadingTip/>
            </Episode>
            """
        );
        // Runs from the level after the last to the new total inclusive, which gives 40 files, as
        // many as the episode's own file and the table's row promise.
        for (var level = Last + 1; level <= Last + Length; level++)
            Publish($"{folder}Level-{level}.xml", LevelWith(MovesOfNew));
    }

    /// <summary>Somebody taps whatever there is, until a level has been played and won.</summary>
    /// <returns>Its number, and the moves that it had.</returns>
    private (int Level, int Moves) WinNextLevel()
    {
        const int longest = 900;
        var player = new SimplePlayer(Stage, Stage.Random);
        (int Level, int Moves)? played = null;
        // The limit counts the stage's time, not real time. The step stands in the loop's head so
        // that time also goes on when input is disabled and the turn is skipped.
        for (var end = Stage.Time + longest; Stage.Time < end; Stage.Step())
        {
            if (!InputController.IsInputEnabled)
                continue;
            var isPlaying = Top == ScreenNames.Level && Play.LessonCourse.StepNumber == 0;
            // Only the first reading is kept, so later turns in the level can't change it.
            if (isPlaying)
                played ??= (UserProfile.CurrentLevel, Screen.TotalMoves);
            // Judged before the player acts, as a tap may close the window or change the current
            // level. That last tap still happens, so the next call doesn't start on an untouched
            // window. While nothing has been played the comparison with null is false.
            var hasWon = Top == ScreenNames.LevelComplete && played?.Level == UserProfile.CurrentLevel;
            player.Act();
            if (hasWon)
                return played!.Value;
        }

        var seen = string.Join(", ", player.Seen.TakeLast(30));
        Assert.Fail($"No level was won in {longest} s. Level {UserProfile.CurrentLevel}, seen: {seen}");
        return default;
    }
}
