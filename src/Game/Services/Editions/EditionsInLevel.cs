using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The lines of <see cref="EditionSection"/> for a level with a board, and for its result.</summary>
internal static class EditionsInLevel
{
    private static LevelScreen Screen => LevelScreen.Instance!;

    private static Board Board => LevelScreen.BuiltBoard!;

    internal static IEnumerable<DeveloperLine> Lines()
    {
        // The board has gone by the time the result is shown.
        var window = ScreenStack.Instance.PeekScreen();
        if (window != null && window.Name == ScreenNames.LevelComplete)
            yield return OtherGamesLine("Other games below the result", () => OtherGameStrips.ShowBelowResult(window));
        if (LevelScreen.BuiltBoard == null)
            yield break;
        yield return new DeveloperLine("Winter behind the board", "show", ShowWinter);
        if (Board.Boss.IsInLevel)
            yield return new DeveloperLine("The boss comes before his colours", "show", LetBossCome);
        yield return new DeveloperLine("A sweet that sinks in a bow", "fly", () => Fly<SinkingFlight>(fromAbove: true));
        yield return new DeveloperLine("A sweet that rises in a bow", "fly", () => Fly<HighFlight>(fromAbove: false));
        yield return new DeveloperLine("A rocket with a wick", "burn", BurnRocket);
        yield return OtherGamesLine("Other games below the level", () => OtherGameStrips.ShowInLevel(Screen.Object));
    }

    private static DeveloperLine OtherGamesLine(string text, Action show) =>
        new(text, "show", () => Screen.StartRoutine(LoadAndShow(show)));

    /// <summary>No strip with other games appears before all their pictures are here.</summary>
    private static IEnumerator<Wait> LoadAndShow(Action show)
    {
        var games = OtherGamesController.Instance;
        if (!games.HasAllPictures)
            games.LoadAllNow();
        while (!games.HasAllPictures)
            yield return Wait.Frame;
        show();
    }

    private static void ShowWinter() => Screen.Object.Require("Background").Require<BoardBackground>().ShowWinter();

    private static void LetBossCome()
    {
        var boss = Screen.BossCharacter!;
        boss.LocalScale = Vector3.Zero;
        boss.DoScale(Vector3.One, BossArrival.Time).SetEase(Ease.OutBack);
        Screen.StartRoutine(BossArrival.HideColours(Screen));
    }

    /// <summary>A sweet flies from the first or the last cell of the board to its middle.</summary>
    private static void Fly<T>(bool fromAbove)
        where T : CurvedFlight, new()
    {
        const float rest = 0.5f;
        var start = fromAbove ? Board.Grid[0, 0] : Board.Grid.Last;
        var sweet = ParticleSpawner.ParticlePool.Spawn(PieceNames.SweetName(1))!;
        var flight = sweet.Add<T>();
        flight.StartAnimation(InFront(start.Tile.Position), InFront(Board.BoardCentre));
        ParticleSpawner.ParticlePool.Despawn(sweet, flight.TimeToTravel + rest);
    }

    /// <summary>The first press brings the rocket, the next ones burn its wick down. Then one lets it fly.</summary>
    private static void BurnRocket()
    {
        var rocket = Screen.LevelRoot!.GetAllInChildren<ColourRocket>().FirstOrDefault();
        if (rocket == null)
        {
            rocket = Templates.Load("GamePlay/colorRocket")!.Spawn(Board.Object).Require<ColourRocket>();
            rocket.Object.Position = InFront(Board.BoardCentre);
        }
        else if (rocket.Count > 1)
            rocket.Burn();
        else
            rocket.Launch(Vector2.UnitY, nextCount: 3, nextColour: 2);
    }

    private static Vector3 InFront(Vector3 place)
    {
        const float depth = -5;
        return place with { Z = depth };
    }
}
