using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Makes the world that answers on this machine in place of a cloud: it has other players, events, prices and letters.
/// </summary>
internal static class InventedWorld
{
    /// <summary>The folder with the plans of events; null for those of the game. Tests have plans of their own.</summary>
    internal static string? Plans { get; set; }

    internal static World Make(Online online, OnlineSwitches switches)
    {
        var (clock, texts) = (online.Stage.DeviceClock, LocaleManager.Instance);
        return new World(
            new WorldOptions
            {
                File = online.WorldFile,
                Content = ContentFolder.At("online"),
                Plans = Plans,
                Clock = () => clock.UtcNow,
                Log = Log.Warn,
                GetText = texts.GetText,
                LevelCount = () => UserProfile.TotalLevels,
                // Called later, when the services that are made from this world are there.
                StarScores = level => RoadStarScores.Of(level, online.Services.ObjectStore),
                // Whole minutes: the two times are not read in the same moment.
                UtcOffset = () => TimeSpan.FromMinutes(Math.Round((clock.Now - clock.UtcNow).TotalMinutes)),
                PageSize = () => switches.PageSize,
            }
        );
    }
}
