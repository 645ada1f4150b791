/*
 * Each test publishes a land into a folder that serves as the store, opens the map and announces
 * more levels, then compares the lands the game knows with the expected ones. The tests about the
 * log damage the published land first and leave the rest to AssertNotTaken. The others check when
 * the game asks again: after a restart, or once the network is back.
 */
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Map;

/// <summary>
/// A new land that lacks something, or a network that is not there: the game waits, and the log says for what.
/// </summary>
public sealed class IncompleteEpisodeTests : AddedEpisodeTest
{
    private string DocumentOfNew => PathOf(NewLand, $"Episode-{NewLand}.xml");

    /// <summary>
    /// The asterisk is literal, as the log is searched for this text as it stands.
    /// </summary>
    private static string NoDocument => $"has no Episode-*.xml in a folder pl-episode-{NewLand}-xmls";

    /// <param name="total">How many levels the land's document promises.</param>
    /// <param name="missing">The place of the level that is missing in the land; null if none is.</param>
    [Theory]
    [InlineData("40", 10)]
    [InlineData("many", null)]
    [InlineData("2000000000", null)]
    public void What_is_not_whole_waits_without_asking_again_and_again(string total, int? missing)
    {
        // A place of 10 leaves out level LastLevel + 10; null leaves out nothing, so only the
        // total is wrong.
        Publish(NewLand, total, without: missing is { } place ? [LastLevel + place] : []);
        // This land is whole, yet it must not be taken while the one before it is incomplete.
        Publish(NewLand + 1);
        OpenMap();
        AnnounceLevels(LastLevel + 2 * LandSize);
        AnnounceLevels(LastLevel + 2 * LandSize);
        Stage.Run(5);
        Assert.Equal(WithoutNew, Known);
        // One request has to cover both announcements.
        Assert.Equal(1, CountRequestsForLands());
        Assert.False(Added.IsDownloading);

        // Mended meanwhile: the next start finds it.
        Publish(NewLand);
        Restart();
        Online.Current.Services.ObjectStore = new CheckedObjectStore(new FolderObjectStore(ObjectFolder));
        GameStart.Open();
        Stage.Run(6);
        Assert.Equal(WithTwoNew, Known);
    }

    [Fact]
    public void The_log_names_a_level_that_is_missing()
    {
        Publish(NewLand, without: LastLevel + 1);
        AssertNotTaken($"-xmls/Level-{LastLevel + 1}.xml is missing");
    }

    [Fact]
    public void The_log_names_a_value_that_the_lands_document_lacks()
    {
        Publish(NewLand);
        // The text must match exactly, or nothing is replaced and the land stays whole.
        File.WriteAllText(DocumentOfNew, File.ReadAllText(DocumentOfNew).Replace(" interval=\"9\"", ""));
        AssertNotTaken($"Episode-{NewLand}.xml cannot be used: superAlternate has no interval");
    }

    [Fact]
    public void The_log_names_a_document_that_is_missing()
    {
        Publish(NewLand);
        File.Delete(DocumentOfNew);
        AssertNotTaken(NoDocument);
    }

    [Fact]
    public void The_log_names_a_folder_that_the_makers_have_misspelt()
    {
        Publish(NewLand);
        Directory.Move(
            PathOf(NewLand, ""),
            Path.Combine(ObjectFolder, "pl-runtime-episode", $"pl-epsiode-{NewLand}-xmls")
        );
        AssertNotTaken(NoDocument);
    }

    [Fact]
    public void Without_a_network_nothing_is_asked_and_nothing_is_lost()
    {
        Publish(NewLand);
        OpenMap();
        Online.Switches.IsOffline = true;
        AnnounceLevels(LastLevel + LandSize);
        Assert.Equal(WithoutNew, Known);
        Online.Switches.IsOffline = false;
        // The same number of levels counts again here, so an announcement without a network must
        // not use up the attempt.
        AnnounceLevels(LastLevel + LandSize);
        Assert.Equal(WithNew, Known);
    }

    /// <param name="fault">A part of the log.</param>
    private void AssertNotTaken(string fault)
    {
        List<string> log = [];
        Action<LogLevel, string> listen = (_, line) => log.Add(line);
        // Listening starts before the map opens, and the delegate is kept in a variable so that
        // the same one can be removed.
        Log.Written += listen;
        OpenMap();
        AnnounceLevels(LastLevel + LandSize);
        Stage.Run(3);
        Log.Written -= listen;
        // Exactly one line may name the fault; a repeated one fails, too.
        Assert.Single(log, line => line.Contains(fault, StringComparison.Ordinal));
        Assert.Equal(WithoutNew, Known);
    }
}
