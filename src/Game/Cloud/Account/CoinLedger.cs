using System.Security.Cryptography;
using System.Text;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Says how many of the player's coins their row in the cloud has heard of. It stands in the file that holds the coins,
/// so both are always saved together. The difference between the coins and <see cref="Known"/> is what has come or gone
/// since the last count, and is still to be sent.
/// </summary>
internal sealed class CoinLedger
{
    /// <summary>
    /// The element of the player's file in which all this stands. Without it nobody has ever counted there.
    /// </summary>
    internal const string Element = "CloudCoins";

    private const string FirstCoinsAttribute = "FirstCoins";

    /// <summary>
    /// Attribute: 1 while there is a <see cref="FirstCoinsName"/>. Older versions of the game read it.
    /// </summary>
    private const string IsNewAttribute = "New";

    /// <summary>Attribute: a mark of the machine and folder in which the file was last written.</summary>
    private const string PlaceAttribute = "Place";

    private readonly XElement file;

    private CoinLedger(XElement file) => this.file = file;

    internal static CoinLedger Current => new(UserProfile.Instance.UserDocument!.Root!);

    /// <summary>
    /// The name under which this device counts coins in the <see cref="Book"/>; another one for each account.
    /// </summary>
    internal string Device { get; private set; } = "";

    /// <summary>
    /// Until the row has answered: the name of the coins that were here at first. Nobody knows yet how many of them are
    /// new to it.
    /// </summary>
    internal string FirstCoinsName { get; private set; } = "";

    /// <summary>The coins that the row holds, with those that are on their way to it.</summary>
    internal Coins Known { get; private set; }

    /// <summary>Where the <see cref="Known"/> coins have come from.</summary>
    internal CoinBook Book { get; private set; } = new();

    /// <summary>The coins that the player has at this moment.</summary>
    private static Coins Present
    {
        get =>
            new(
                UserProfile.CoinBalance,
                UserProfile.GetFreeCoins(),
                UserProfile.GetPurchasedCoins(),
                UserProfile.GetSpentCoins()
            );
        set
        {
            UserProfile.SetFreeCoins(value.Free, false);
            UserProfile.SetPurchasedCoins(value.Bought, false);
            UserProfile.SetSpentCoins(value.Spent, false);
            UserProfile.SetCoins(value.Balance, false);
        }
    }

    /// <summary>
    /// The file has been read, and no coins have changed since. If it was copied to another machine, each of them
    /// counts on under a name of its own; what came before counts once.
    /// </summary>
    internal void Open()
    {
        // Asked before Seal, which writes this place into the file.
        var lastPlace = TextOf(file.Element(Element), PlaceAttribute);
        var isCopy = lastPlace.Length > 0 && lastPlace != Here;
        CountChanges();
        if (!isCopy)
            return;
        Device = NewName();
        Write();
    }

    /// <summary>
    /// Logs the owner of this file in again, after the settings were lost, which usually say who plays here.
    /// </summary>
    internal void RestoreOwner()
    {
        if (file.Element(Element) is { } known)
            FileOwner.Restore(known);
    }

    /// <summary>
    /// Counts all coins that have come and gone until now. The count must be on disk before it is sent.
    /// </summary>
    internal CoinLedger CountChanges()
    {
        Read();
        var isFirstCount = Device.Length == 0;
        if (isFirstCount)
            (Device, FirstCoinsName) = (NewName(), NewName());
        else if (Present != Known)
            Book.Add(Device, Present - Known);
        Known = Present;
        Write();
        return this;
    }

    /// <summary>
    /// The player's row has answered: from now on they have its coins, and those that it does not know of yet. If this
    /// device has told it of 100 coins and won 10 since, and the row says 130, as another device has won 30, the player
    /// has 140.
    /// </summary>
    internal void TakeFromRow(Coins row, CoinBook rowBook)
    {
        Read();
        var since = Present - Known;
        // The row drops a debt, too. If it were kept here, it would come back as coins.
        Known = (row + Book.MissingFrom(rowBook)).WithoutDebt();
        Book.Take(rowBook);
        FirstCoinsName = "";
        Present = (Known + since).WithoutDebt();
        Write();
    }

    /// <summary>
    /// The row that this device counted for has ended. From now on the player has the coins of the one that goes on,
    /// and those of which neither row has heard.
    /// </summary>
    /// <param name="endedBook">Of the row that has ended.</param>
    /// <param name="heir">The coins of the one that goes on.</param>
    /// <param name="heirBook">And its book.</param>
    internal void MoveToHeir(CoinBook endedBook, Coins heir, CoinBook heirBook)
    {
        Read();
        var hasCountedForHeir = heirBook.Has(Device) && !endedBook.Has(Device);
        if (hasCountedForHeir)
        {
            TakeFromRow(heir, heirBook);
            return;
        }

        // A coin is new if neither book has it. The heir's alone is not enough: versions before this one did not write
        // into it where its coins had come from.
        endedBook.Take(heirBook);
        var unsent = Present - Known + Book.MissingFrom(endedBook);

        (Device, FirstCoinsName, Known, Book) = (NewName(), "", heir, heirBook);
        // Where more has gone than come, nothing is taken from the heir.
        Present =
            heir
            + new Coins(
                Math.Max(unsent.Balance, 0),
                Math.Max(unsent.Free, 0),
                Math.Max(unsent.Bought, 0),
                Math.Max(unsent.Spent, 0)
            );
        Write();
    }

    private static string NewName() => Guid.NewGuid().ToString("N")[..8];

    /// <summary>A mark of this machine and folder.</summary>
    private static string Here =>
        Convert.ToHexString(
            SHA256.HashData(Encoding.UTF8.GetBytes($"{Environment.MachineName} {Stage.Current.DataFolder}"))
        )[..8];

    // ---- In the file ----

    private void Read()
    {
        if (file.Element(Element) is not { } known)
            return;

        Device = TextOf(known, nameof(Device));
        FirstCoinsName = TextOf(known, FirstCoinsAttribute);
        Known = new Coins(Number("Gold"), Number("Free"), Number("Bought"), Number("Spent"));
        Book = CoinBook.Read(TextOf(known, nameof(Book)));
        // Versions before this one had one name for both: it belongs to the first coins, and the device gets another.
        if (FirstCoinsName.Length == 0 && Number(IsNewAttribute) == 1)
            (Device, FirstCoinsName) = (Device + "+", Device);

        int Number(string name) => TextOf(known, name).ToIntOrDefault(0);
    }

    private void Write()
    {
        file.Element(Element)?.Remove();
        file.Add(
            new XElement(
                Element,
                new XAttribute(nameof(Device), Device),
                new XAttribute(FirstCoinsAttribute, FirstCoinsName),
                new XAttribute("Gold", Known.Balance),
                new XAttribute("Free", Known.Free),
                new XAttribute("Bought", Known.Bought),
                new XAttribute("Spent", Known.Spent),
                new XAttribute(nameof(Book), Book.ToString()),
                new XAttribute(IsNewAttribute, FirstCoinsName.Length > 0 ? 1 : 0),
                FileOwner.Attributes,
                new XAttribute(PlaceAttribute, Here)
            )
        );
        UserProfile.Instance.SaveDocuments(UserProfile.DocumentsToSave.User);
    }

    private static string TextOf(XElement? known, string name) => known?.Attribute(name)?.Value ?? "";
}
