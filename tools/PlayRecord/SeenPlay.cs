using System.Globalization;
using System.Numerics;
using System.Text;
using Pelloria.Engine;
using Pelloria.Game;
using Pelloria.Game.Tests;

namespace Pelloria.Tools.PlayRecord;

/// <summary>
/// Plays the whole game with a finger, from the map into a level and on, and writes down what is seen and heard. From
/// one look to the next it names only what has changed.
/// </summary>
internal sealed class SeenPlay : WindowPlayTest
{
    private const float BetweenLooks = 0.7f,
        Timeout = 30;

    private readonly StringBuilder record = new();
    private readonly DrawList visible = new();
    private HashSet<string> seen = [];
    private double nextLook;

    private SeenPlay() { }

    public static string Run(int level, int moves, int seed)
    {
        using var play = new SeenPlay();
        play.record.Append(CultureInfo.InvariantCulture, $"board level {level}, seed {seed}\n");
        Log.Written += play.NoteError;
        try
        {
            play.Go(level, moves, seed);
        }
        catch (Exception fault)
        {
            play.record.Append(
                CultureInfo.InvariantCulture,
                $"fault {fault.GetBaseException().Message.ReplaceLineEndings(" ")}\n"
            );
        }
        finally
        {
            Log.Written -= play.NoteError;
        }

        return play.record.ToString();
    }

    private void NoteError(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
            record.Append("error ").Append(text.Split('\n')[0]).Append('\n');
    }

    private void Go(int level, int moves, int seed)
    {
        var isRich = seed % 2 == 0;
        OpenMap(level, coins: isRich ? 400 : 20);
        if (isRich)
            foreach (var power in OwnedPowers.All.ToList())
                OwnedPowers.SetCount(power.Id, 2);
        Stage.Random = new Random(seed);
        Stage.Service<SoundService>().Output = new Ear(this);
        nextLook = Stage.RealTime;
        var player = new SimplePlayer(Stage, new Random(seed)) { UsesPowers = isRich };
        for (; moves > 0; moves--)
        {
            if (Top == "GamePlay" || player.Ways.ContainsKey(Top))
                player.Act();
            else
                ScreenStack.Instance.RequestCloseTop();
            Go(BetweenLooks);
            for (var end = Stage.RealTime + Timeout; Stage.RealTime < end && !InputController.IsInputEnabled;)
                Go(Clock.FrameTime);
        }
    }

    private void Go(float seconds)
    {
        for (var end = Stage.RealTime + seconds; Stage.RealTime < end;)
        {
            Stage.Step();
            if (Stage.RealTime < nextLook)
                continue;
            nextLook = Stage.RealTime + BetweenLooks;
            Look();
        }
    }

    private void Look()
    {
        visible.Collect(Stage);
        HashSet<string> now = [];
        record.Append(CultureInfo.InvariantCulture, $"{Stage.RealTime:0.00} move {Top} {visible.Count}\n");
        foreach (var item in visible.Items)
        {
            var line = Write(item);
            if (now.Add(line) && !seen.Contains(line))
                record.Append(line).Append('\n');
        }

        foreach (var line in seen)
            if (!now.Contains(line))
                record.Append("gone ").Append(line).Append('\n');
        seen = now;
    }

    private static string Write(in DrawItem item)
    {
        var (world, colour, size) = (item.World, item.Visual.Color, item.Visual.Object.Rect?.Size ?? Vector2.One);
        var shown = item.Visual switch
        {
            SpriteView sprite => sprite.Sprite,
            ImageView image => image.Sprite,
            TextView text => $"\"{text.Text.ReplaceLineEndings(" ")}\"",
            var other => other.GetType().Name,
        };
        return string.Create(
            CultureInfo.InvariantCulture,
            $"{item.Visual.Object.Path} at {world.M31:0.00} {world.M32:0.00} size {Length(world.M11, world.M12, size.X)} {Length(world.M21, world.M22, size.Y)} {shown} {colour.R:0.##} {colour.G:0.##} {colour.B:0.##} {colour.A * item.Alpha:0.##}"
        );
    }

    private static string Length(float x, float y, float size) =>
        (new Vector2(x, y).Length() * size).ToString("0.00", CultureInfo.InvariantCulture);

    private sealed class Ear(SeenPlay play) : ISoundOutput
    {
        public ISoundInstance? Play(string clip, float volume, bool loop)
        {
            play.record.Append(
                CultureInfo.InvariantCulture,
                $"{play.Stage.RealTime:0.00} heard {clip} {volume:0.##}\n"
            );
            return null;
        }
    }
}
