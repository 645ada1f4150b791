using System.Xml.Linq;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Keeps the player's coins the same on this device and in the cloud, though other devices of the player change them,
/// too. <see cref="DeviceCoins"/> has the rules. Here the coins are written into the player's file, together with a
/// <see cref="CoinSyncState"/>, which says how many of them the cloud was told of.
/// </summary>
internal sealed class CoinSync
{
    /// <summary>The root of the player's file.</summary>
    private readonly XElement file;

    private CoinSyncState state;

    private CoinSync(XElement file) => (this.file, state) = (file, CoinSyncState.Read(file));

    /// <summary>
    /// Reads the file of whoever plays now. Ask for it each time: one that is kept would not see what others write.
    /// </summary>
    internal static CoinSync Current => new(UserProfile.Instance.Files.User.Root!);

    private DeviceCoins OnDevice => new(PlayerCoins.Current, state);

    /// <summary>
    /// To be called when the file has just been read. If it was copied from another machine, this one counts under a
    /// name of its own from now on. Otherwise the cloud would take the coins of both machines for the same.
    /// </summary>
    internal void Open()
    {
        // Asked first, as CountChanges marks the file as this machine's.
        var isCopy = MachineMark.IsFromElsewhere(file.Element(CoinSyncState.Element));
        CountChanges();
        if (isCopy)
            Save(state with { Device = DeviceCoins.NewName() });
    }

    /// <summary>
    /// Notes all coins that have come and gone until now. The result must be on disk before it is sent.
    /// </summary>
    internal CoinSyncState CountChanges()
    {
        Save(OnDevice.CountChanges());
        return state;
    }

    /// <summary>The player's row has answered.</summary>
    internal void UpdateFromRow(Row row) => Replace(OnDevice.UpdateFromRow(row));

    /// <summary>The player's row has answered that it has ended, and which one is its heir.</summary>
    internal void MoveToHeir(Row ended, Row heir) => Replace(OnDevice.MoveToHeir(ended, heir));

    private void Replace(DeviceCoins coins)
    {
        PlayerCoins.Replace(coins.Current);
        Save(coins.State);
    }

    private void Save(CoinSyncState newState)
    {
        state = newState;
        state.WriteTo(file);
        UserProfile.Instance.Files.User.Save();
    }
}
