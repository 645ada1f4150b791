/*
 * Checks which picture a background shows once it is activated, for a given level, season and
 * earlier picture.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>The picture behind the board.</summary>
public sealed class BoardBackgroundTests : StageTest
{
    /// <summary>
    /// Level 5000 must still give bg-map-5: the number in the picture's name stops growing with the
    /// level.
    /// </summary>
    private const int FarBeyondTheLastLand = 5000;

    [Theory]
    [InlineData("", 1, false, "bg-map-1")]
    [InlineData("bg-map-2", 1, false, "bg-map-1")]
    [InlineData("bg-map-1", 1, false, "bg-map-1")]
    [InlineData("bg-map", FarBeyondTheLastLand, false, "bg-map-5")]
    [InlineData("bg-map", 1, true, "bg-map-1-spl")]
    public void The_background_of_the_board_shows_the_land_of_the_level(
        string before,
        int level,
        bool isSeason,
        string expected
    )
    {
        GameStart.OpenScene("MainScene");
        Stage.Run(1);
        UserProfile.SetCurrentLevel(level);
        if (isSeason)
            MapController.Instance!.State.ShowSeason();

        // The background looks for its picture when it appears.
        var place = new SceneObject("Background");
        // Kept inactive until it has its Backdrop and the earlier picture, since activation makes
        // the choice.
        place.SetActive(false);
        var land = place.Add<BoardBackground>();
        land.Backdrop = new SceneObject("bg-map", place).Add<Backdrop>();
        land.Backdrop.Picture = before;
        place.SetActive(true);
        // No frame runs in between, so the picture must change within SetActive itself.
        Assert.Equal(expected, land.Backdrop.Picture);
    }
}
