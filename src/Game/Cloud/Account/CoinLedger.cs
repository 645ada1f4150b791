using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// What this device and the account's row know of each other's coins. It stands in the file that holds the coins, so both are always
/// saved together. What has come or gone since the last sending is the difference between the coins and <see cref="Known"/>.
/// </summary>
internal sealed class CoinLedger
{
    private const string Element = "CloudCoins";

    private readonly XElement file;

    private CoinLedger(XElement file) => this.file = file;

    internal static CoinLedger Current => new(UserProfile.instance.xdoc_userData!.Root!);

    /// <summary>The name under which this device counts in the account; another one for each account.</summary>
    internal string Device { get; private set; } = "";

    /// <summary>The coins that the row holds, with those that are on their way to it.</summary>
    internal Coins Known { get; private set; }

    internal CoinBook Book { get; private set; } = new();

    /// <summary>The row has never answered.</summary>
    internal bool IsNew { get; private set; }

    private static Coins Present
    {
        get => new(UserProfile.CurrencyBalance, UserProfile.GetFreeGold(), UserProfile.GetPurchasedGold(), UserProfile.GetSpentGold());
        set
        {
            UserProfile.ResetFreeGold(value.Free, false);
            UserProfile.ResetPurchasedGold(value.Bought, false);
            UserProfile.ResetSpentGold(value.Spent, false);
            UserProfile.ResetCurrency(value.Balance, false);
        }
    }

    /// <summary>Reckons all that has come and gone until now. To be on disk before it is sent.</summary>
    internal CoinLedger Seal()
    {
        Read();
        if (Device.Length == 0)
        {
            (Device, Known, IsNew) = (NewName(), Present, true);
        }
        else if (!IsNew && Present != Known)
        {
            Book.Add(Device, Present - Known);
            Known = Present;
        }

        Write();
        return this;
    }

    /// <summary>The row has answered: its coins count, and what it does not know yet is added.</summary>
    internal void Take(Coins row, CoinBook rowBook)
    {
        Read();
        var since = Device.Length == 0 ? default : Present - Known;
        // The row will forgive a debt too. Here it would come back as coins.
        Known = (row + Book.Beyond(rowBook)).WithoutDebt();
        Book.Take(rowBook);
        IsNew = false;
        if (Device.Length == 0) Device = NewName();
        Present = (Known + since).WithoutDebt();
        Write();
    }

    /// <summary>Another row goes on for this one. What the old one never heard of is brought along.</summary>
    internal void Follow(CoinBook left, Coins row, CoinBook rowBook)
    {
        Read();
        var unsent = Present - Known + Book.Beyond(left);
        (Device, Known, Book, IsNew) = (NewName(), row, rowBook, false);
        Present = row + new Coins(Math.Max(unsent.Balance, 0), Math.Max(unsent.Free, 0), Math.Max(unsent.Bought, 0), Math.Max(unsent.Spent, 0));
        Write();
    }

    private static string NewName() => Guid.NewGuid().ToString("N")[..8];

    private void Read()
    {
        if (file.Element(Element) is not { } known) return;
        int Number(string name) => known.Attribute(name)?.Value.TryParseInt(0) ?? 0;
        Device = known.Attribute(nameof(Device))?.Value ?? "";
        Known = new Coins(Number("Gold"), Number("Free"), Number("Bought"), Number("Spent"));
        Book = CoinBook.Read(known.Attribute(nameof(Book))?.Value ?? "");
        IsNew = Number("New") == 1;
    }

    private void Write()
    {
        file.Element(Element)?.Remove();
        file.Add(new XElement(Element, new XAttribute(nameof(Device), Device),
            new XAttribute("Gold", Known.Balance), new XAttribute("Free", Known.Free), new XAttribute("Bought", Known.Bought), new XAttribute("Spent", Known.Spent),
            new XAttribute(nameof(Book), Book.ToString()), new XAttribute("New", IsNew ? 1 : 0)));
        UserProfile.instance.SaveAllXML(UserProfile.XmlToSave.UserXml);
    }
}
