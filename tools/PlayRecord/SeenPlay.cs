using System.Numerics;
using Pelloria.Engine;
using Pelloria.Game;
using Pelloria.Game.Tests;

namespace Pelloria.Tools.PlayRecord;

/// <summary>
/// Plays the whole game as a player does, from the map into a level and on. Looks at the screen again and again
/// meanwhile, and writes down what has changed there, and each sound.
/// </summary>
internal sealed class SeenPlay : WindowPlayTest
{
    /// <summary>Seconds from one look at the screen to the next, and from one touch to the next.</summary>
    private const float BetweenLooks = 0.7f;

    private readonly PlayLog log;
    private readonly DrawList screen = new();

    /// <summary>What was on the screen at the last look, a line for each thing.</summary>
    private HashSet<string> linesOfLastLook = [];

    /// <summary>A time on the clock of <see cref="Stage.RealTime"/>.</summary>
    private double timeOfNextLook;

    private SeenPlay(PlayLog log) => this.log = log;

    /// <returns>The lines for the record.</returns>
    internal static string Run(int level, int moveCount, int seed)
    {
        using var log = new PlayLog($"level {level}, seed {seed}");
        using var play = new SeenPlay(log);
        try
        {
            play.PlayGame(level, moveCount, seed);
        }
        catch (Exception e)
        {
            log.Add($"fault {e.GetBaseException().Message.ReplaceLineEndings(" ")}");
        }

        return log.ToString();
    }

    private void PlayGame(int level, int moveCount, int seed)
    {
        var isRich = seed % 2 == 0;
        OpenMap(level, coins: isRich ? 400 : 20);
        if (isRich)
            foreach (var power in OwnedPowers.All.ToList())
                OwnedPowers.SetCount(power.Id, 2);
        Stage.Random = new Random(seed);
        Stage.Service<SoundService>().Output = new SoundWriter(this);
        timeOfNextLook = Stage.RealTime;
        var player = new SimplePlayer(Stage, new Random(seed)) { UsesPowers = isRich };
        for (var move = 0; move < moveCount; move++)
        {
            var canGoOn = Top == "GamePlay" || player.Ways.ContainsKey(Top);
            if (canGoOn)
                player.Act();
            else
                ScreenStack.Instance.RequestCloseTop();
            WatchFor(BetweenLooks);
            WatchUntilInputIsOpen();
        }
    }

    private void WatchUntilInputIsOpen()
    {
        const float timeout = 30;
        var end = Stage.RealTime + timeout;
        while (Stage.RealTime < end && !InputController.IsInputEnabled)
            WatchFor(Clock.FrameTime);
    }

    private void WatchFor(float seconds)
    {
        var end = Stage.RealTime + seconds;
        while (Stage.RealTime < end)
        {
            Stage.Step();
            if (Stage.RealTime < timeOfNextLook)
                continue;
            timeOfNextLook = Stage.RealTime + BetweenLooks;
            LookAtScreen();
        }
    }

    /// <summary>Adds to the record what is new on the screen since the last look, and what is gone.</summary>
    private void LookAtScreen()
    {
        screen.Collect(Stage);
        log.Add($"{Stage.RealTime:0.00} {Comparison.MomentWord} {Top} {screen.Count}");
        HashSet<string> lines = [];
        foreach (var item in screen.Items)
        {
            var line = Describe(item);
            var isNew = lines.Add(line) && !linesOfLastLook.Contains(line);
            if (isNew)
                log.Add(line);
        }

        foreach (var line in linesOfLastLook)
            if (!lines.Contains(line))
                log.Add($"gone {line}");
        linesOfLastLook = lines;
    }

    private static string Describe(in DrawItem item)
    {
        var (visual, world) = (item.Visual, item.World);
        var place = $"{world.M31:0.00} {world.M32:0.00}";
        // The matrix also turns and stretches, so each side gets its length from both of its numbers.
        var size = visual.Object.Rect?.Size ?? Vector2.One;
        var width = new Vector2(world.M11, world.M12).Length() * size.X;
        var height = new Vector2(world.M21, world.M22).Length() * size.Y;
        var (red, green, blue, alpha) = (visual.Color.R, visual.Color.G, visual.Color.B, visual.Color.A * item.Alpha);
        var colour = $"{red:0.##} {green:0.##} {blue:0.##} {alpha:0.##}";
        return $"{visual.Object.Path} at {place} size {width:0.00} {height:0.00} {ContentOf(visual)} {colour}";
    }

    private static string ContentOf(Visual visual) =>
        visual switch
        {
            SpriteView sprite => sprite.Sprite,
            ImageView image => image.Sprite,
            TextView text => $"\"{text.Text.ReplaceLineEndings(" ")}\"",
            _ => visual.GetType().Name,
        };

    /// <summary>Takes the place of the loudspeaker.</summary>
    private sealed class SoundWriter(SeenPlay play) : ISoundOutput
    {
        public ISoundInstance? Play(string clip, float volume, bool loop)
        {
            play.log.Add($"{play.Stage.RealTime:0.00} heard {clip} {volume:0.##}");
            return null;
        }
    }
}
