/*
 * Reports catalogue entries and content references that lead nowhere. Run first goes through each
 * loaded catalogue, whose labels and addresses share the test in Expect, and then through the
 * content references in the report. ContentChecks finds this class by its base and creates it by
 * reflection, so it needs a constructor without parameters.
 */
namespace Vantor.Engine;

sealed class CatalogueCheck : ContentCheck
{
    public override string Rule => "Labels, addresses and content references lead to content.";

    public override void Run(ContentReport report)
    {
        foreach (var (path, asset) in report.Assets)
            if (asset is ContentCatalogue catalogue)
            {
                foreach (var (label, pieces) in catalogue.labels)
                    foreach (var piece in pieces)
                        Expect(path, $"the label '{label}'", piece);
                foreach (var (address, piece) in catalogue.addresses)
                    Expect(path, $"the address '{address}'", piece);
                foreach (var scene in catalogue.scenes)
                    if (SceneStore.FileOf(scene) == null)
                        report.Add(path, $"there is no scene '{scene}'");
            }
        report.ForEach<ContentReference>((path, reference) =>
        {
            // A reference whose key is not valid is passed over without a report; only a valid key
            // must lead to content.
            if (reference.RuntimeKeyIsValid() && !ContentStore.Has(reference.RuntimeKey, typeof(EngineObject)))
                report.Add(path, $"a content reference names '{reference.RuntimeKey}', which does not exist{AssetStore.Hint(reference.RuntimeKey.ToString()!)}");
        });

        void Expect(string path, string what, string piece)
        {
            // One matching file is enough, whatever its extension.
            if (AssetStore.FilesAt(piece).Count == 0)
                report.Add(path, $"{what} names '{piece}', which does not exist{AssetStore.Hint(piece)}");
        }
    }
}
