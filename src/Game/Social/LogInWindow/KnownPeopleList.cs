using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The list in <see cref="LogInWindow"/> of those who have played on this machine.</summary>
internal sealed class KnownPeopleList(IReadOnlyList<KnownPerson> people)
{
    /// <summary>Adds a row for each person, which is named after their id.</summary>
    internal void Show(SceneObject window)
    {
        var template = window.Require("Window/known/content/template");
        foreach (var (person, _) in people)
        {
            var row = template.Copy(template.Parent!);
            row.Name = person.Id;
            row.Require("img-face").Require<ImageView>().Sprite = PictureOf(person);
            NameLabel.WriteName(row.Require("txt-name").Require<TextView>(), person.Name);
            row.SetActive(true);
        }

        window.Require("Window/txt-alone").SetActive(people.Count == 0);
        window.Require("Window/txt-known").SetActive(people.Count > 0);
        window.Require("Window/known").SetActive(people.Count > 0);
    }

    internal KnownPerson? FindByRow(SceneObject row) => people.FirstOrDefault(one => one.Person.Id == row.Name);

    internal KnownPerson? FindNamesake(string name) => Namesakes.Find(people, name);

    internal static string PictureOf(Person person) =>
        PictureCatalog.Exists(person.Picture) ? person.Picture : Faces.Unknown;
}
