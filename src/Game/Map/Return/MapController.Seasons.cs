using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The map of a season, whose levels are shown in place of the road. Older names call a season a theme. Seasons are
/// switched off in this edition, and only the developer panel opens them.
/// </summary>
public partial class MapController
{
    /// <summary>The player has taken an invitation to the season of these weeks.</summary>
    public void ShowCurrentSeason()
    {
        var season = Seasons.Current;
        if (Seasons.AreOn && !season.Contains("Easter"))
            ShowSeason(season);
    }

    public void ShowSeason(string name)
    {
        State.ShowSeason();
        Seasons.Begin(name);
        RestartReturn();
    }

    private void DrawSeason()
    {
        FillLevels();
        PlaceSeasonReward();
    }

    /// <param name="record">Null if the level is closed.</param>
    private void DrawSeasonLevel(EventButton button, LevelRecord? record)
    {
        ResetPlaces(button);
        button.Number.SetActive(record is not null);
        if (record is null)
        {
            button.Picture.Require<ImageView>().Sprite = LockedLevelPicture;
            button.Picture.SetActive(true);
            button.Picture.ShowPart("star", false);
        }
        else
        {
            DrawPicture(button, record, HardLevels.IsHardOnRoad(record.LevelNo));
            button.Shade.SetActive(false);
        }

        button.Shade.SetLastSibling();
        button.Number.SetLastSibling();
    }

    /// <summary>
    /// Puts the parts of a season's button where they belong. The shade over a closed level is half as large as its
    /// picture.
    /// </summary>
    private static void ResetPlaces(EventButton button)
    {
        button.Picture.AnchoredPosition = Vector2.Zero;
        var shade = button.Shade;
        if (shade.Get<ImageView>() is { NativeSize: { } size } && shade.Rect is { } rect)
            rect.SetSize(size / 2);
        shade.AnchoredPosition = new Vector2(1, 5);
    }

    /// <summary>The treasure behind the last level is open once it has been taken.</summary>
    private void ShowTreasure()
    {
        if (LevelButtonRoot!.Find("Treasure_Box_Animation") is not { } treasure)
            return;
        var isTaken = Settings.GetInt(EpisodeRewards.SeasonTakenKey, -1) > 0;
        if (isTaken && treasure.Get<StateAnimator>() is { } animator)
            animator.SetTrigger("box_opened");
        treasure.ShowPart("tresurebox", !isTaken);
    }

    /// <summary>
    /// Dresses the map for a season or for the road: others change their pictures and music, and the button appears
    /// that leads back from a season.
    /// </summary>
    private void SwitchSeason(bool isSeason)
    {
        Listeners.Call(OnSeasonChanged, isSeason);
        Object.ShowPart("SafeArea/btn-eventExit", UserProfile.PlayedEventName.Length > 0);
        if (isSeason)
            PointAtSeasonExit();
    }

    /// <summary>
    /// Once, after the first level that was won in a season, an arrow shows the way back to the road.
    /// </summary>
    private void PointAtSeasonExit()
    {
        const string shownKey = "eventExitHighlighted";
        if (!isAfterWonLevel || Settings.GetInt(shownKey) != 0)
            return;
        Settings.SetInt(shownKey, 1);
        Object.ShowPart("SafeArea/btn-eventExit/arrow-img", true);
    }
}
