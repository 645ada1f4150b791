/*
 * Publishes a changed last level and a land of 40 further levels as files in a temporary folder,
 * which then serves as the object store. A table row announces the higher number of levels, and a
 * new session makes the game learn of it. A simple player then plays from the old last level into
 * the first new one, and the test tells the files apart by their numbers of moves.
 */
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// The world mends a level and adds a land while the game stays as it is; the player goes from one into the other.
/// </summary>
public sealed class NewLevelsTests : WindowPlayTest
{
    private static readonly int Last = LastEpisode.Level,
        New = LastEpisode.Number + 1;

    private readonly string objects = Directory.CreateTempSubdirectory("pelloria-new-levels-").FullName;

    private void Publish(string file, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(objects, file))!);
        File.WriteAllText(Path.Combine(objects, file), text);
    }

    [Fact]
    public void A_mended_level_and_a_new_land_are_played_one_after_the_other()
    {
        var land = $"pl-runtime-episode/pl-episode-{New}-xmls/";
        // The 9 in SmallLevel is its number of moves. 61 marks the mended level and 62 the new
        // land, so the moves seen in play prove which file was loaded.
        Publish(
            $"pllevels/Version-{Constants.LastLevelFileVersion + 1}/Level-{Last}.xml",
            SmallLevel.Replace(">9<", ">61<")
        );
        Publish(
            $"{land}Episode-{New}.xml",
            $"""
            <Episode><TotalLevels value="40"/><EpisodeNumber value="{New}"/><EpisodeName value="New"/><UnlockReward id="1" count="2"/>
              <AlternateLevels><LevelNos value=""/><NonDailyPlaying day="0" interval="0"/><Easy staticCount="0" interval="0" paying="0" payingInterval="0"/><superAlternate day="0" interval="0"/></AlternateLevels>
              <LoadingTip/>
            </Episode>
            """
        );
        for (var level = Last + 1; level <= Last + 40; level++)
            Publish($"{land}Level-{level}.xml", SmallLevel.Replace(">9<", ">62<"));

        OpenMap(Last);
        Online.Current.Services.ObjectStore = new CheckedObjectStore(new FolderObjectStore(objects));
        var row = new Row
        {
            ["AppVersion"] = UserProfile.Instance.AppVersion,
            ["Platform"] = UserProfile.Instance.Platform,
            ["TotalLevels"] = Last + 40,
        };
        Online.Ask("tell of new levels", services => services.Tables.Put("PL_EpisodeUpdate", [row]));
        CloudGateway.Instance.BeginSession();
        Until(() => UserProfile.TotalLevels == Last + 40);
        Assert.Equal(Last + 40, UserProfile.TotalLevels);

        var player = new SimplePlayer(Stage, Stage.Random);
        Dictionary<int, int> moves = [];
        HashSet<int> won = [];
        // Stepping is part of the loop header, so time also passes on rounds that continue early.
        // It ends with two levels won or after 900 seconds of stage time.
        for (var end = Stage.Time + 900; won.Count < 2 && Stage.Time < end; Stage.Step())
        {
            if (!InputController.IsInputEnabled)
                continue;
            // TryAdd keeps the first reading, so later rounds in the same level do not overwrite
            // it.
            if (Top == "GamePlay" && Play.LessonStepNumber == 0)
                moves.TryAdd(UserProfile.CurrentLevel, Screen.TotalMoves);
            if (Top == "LevelComplete" && moves.ContainsKey(UserProfile.CurrentLevel))
                won.Add(UserProfile.CurrentLevel);
            player.Act();
        }

        Assert.True(
            won.Count == 2,
            $"Seen: {string.Join(", ", player.Seen.TakeLast(30))}; level {UserProfile.CurrentLevel}, won {string.Join(' ', won)}, time {Stage.Time}"
        );
        // Sorted because a dictionary promises no order. A third level entered would fail this as
        // well.
        Assert.Equal([(Last, 61), (Last + 1, 62)], moves.OrderBy(one => one.Key).Select(one => (one.Key, one.Value)));
        Assert.Equal([Last, Last + 1], won.Order());
    }

    public override void Dispose()
    {
        base.Dispose();
        // Comes after the base class has cleaned up, since the object store reads from this
        // folder.
        Directory.Delete(objects, true);
    }
}
