using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game.Tests.Map;

/// <summary>
/// Base of tests with new lands, which the game fetches from the makers without a new version of the game. Each has
/// forty levels.
/// </summary>
public abstract class AddedEpisodeTest : WindowPlayTest
{
    protected const int LandSize = 40;

    /// <summary>The last level that comes with the game.</summary>
    protected static readonly int LastLevel = LastEpisode.Level;

    /// <summary>The number of the land behind it.</summary>
    protected static readonly int NewLand = LastEpisode.Number + 1;

    /// <summary>What the game knows before a land has been added, and with one.</summary>
    protected static readonly (int, int) WithoutNew = (LastLevel, NewLand - 1),
        WithNew = (LastLevel + LandSize, NewLand),
        WithTwoNew = (LastLevel + 2 * LandSize, NewLand + 1);

    /// <summary>The folder from which the game fetches.</summary>
    protected string ObjectFolder { get; } = Directory.CreateTempSubdirectory("pelloria-episodes-").FullName;

    protected static AddedEpisodes Added => AddedEpisodes.Instance;

    protected static (int Levels, int Episodes) Known =>
        (UserProfile.TotalLevels, UserProfile.Instance.Episodes.LastNumber);

    protected static int CountRequestsForLands() =>
        Online.Current.History.Count(line => line.StartsWith("look for an episode", StringComparison.Ordinal));

    protected string PathOf(int land, string file) =>
        Path.Combine(ObjectFolder, "pl-runtime-episode", $"pl-episode-{land}-xmls", file);

    /// <summary>Puts the files of a land there.</summary>
    /// <param name="land">Its number.</param>
    /// <param name="total">How many levels its document promises.</param>
    /// <param name="without">Levels whose files are missing.</param>
    protected void Publish(int land, string total = "40", params int[] without)
    {
        Directory.CreateDirectory(PathOf(land, ""));
        var withEasierForm = LastLevel + 5;
        var withTip = $"{LastLevel + 1},{LastLevel + 2}";
        var beforeReview = $"{LastLevel + 10},x,{LastLevel + 20}";
        var hard = LastLevel + 15;
        File.WriteAllText(
            PathOf(land, $"Episode-{land}.xml"),
            $"""
            <Episode><TotalLevels value="{total}"/><EpisodeNumber value="{land}"/><EpisodeName value="New"/>
              <UnlockReward id="1;11;12;20" count="2;4;1;3"/>
              <AlternateLevels><LevelNos value="{withEasierForm}"/><NonDailyPlaying day="3" interval="2"/>
                <Easy staticCount="4" interval="5" paying="6" payingInterval="7"/><superAlternate day="8" interval="9"/>
              </AlternateLevels>
              <LoadingTip><Tip id="3" levels="{withTip}"/></LoadingTip>
              <ReviewLevels value="{beforeReview}"/><HardLevels value="{hard}"/>
            </Episode>
            """
        );
        var last = land * LandSize;
        for (var level = last - LandSize + 1; level <= last; level++)
        {
            if (!without.Contains(level))
                File.WriteAllText(PathOf(land, $"Level-{level}.xml"), SmallLevel);
        }
    }

    /// <summary>Opens the map for a player who has reached the last level.</summary>
    protected void OpenMap()
    {
        OpenMap(LastLevel);
        Online.Current.Services.ObjectStore = new CheckedObjectStore(new FolderObjectStore(ObjectFolder));
    }

    /// <summary>The makers tell how many levels there are now, and the game fetches the new lands.</summary>
    protected void AnnounceLevels(int levels)
    {
        Added.UpdateLevelCount(levels);
        Stage.Run(2);
    }

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(ObjectFolder, true);
    }
}
