/*
 * Times how long one generated set of data takes to load, either from YAML texts or from the file
 * that this program makes of them when started with `--compile`. Both figures go through LoadAll,
 * which gets a fresh folder from MakeContent, opens it and loads everything in it. A wrong number
 * of objects gives NaN in place of a time.
 */
using System.Diagnostics;

namespace Cloverfold.Bench;

/// <summary>How fast designer data becomes objects, and templates become copies.</summary>
static class DesignerData
{
    public sealed class Goods : DataAsset
    {
        public List<Good> entries;
    }

    public sealed class Good : DataAsset
    {
        public int id, level;
        public float price, time;
        public string category;
        public Color tint;
        public List<Ingredient> needs;
        public Good next;
    }

    public sealed class Ingredient
    {
        public string name;
        public int count = 1;
    }

    [Figure("1 MB of designer data, compiled", 100, "ms")]
    static double LoadCompiled() => LoadAll(isCompiled: true);

    [Figure("1 MB of designer data, from texts", 500, "ms")]
    static double LoadTexts() => LoadAll(isCompiled: false);

    static double LoadAll(bool isCompiled)
    {
        var folder = MakeContent(400);
        // This file lies beside the folder, not in it, so it is deleted separately. File.Delete
        // accepts that it is missing after a run from texts.
        var compiled = folder + ".bin";
        if (isCompiled)
            using (var compiler = Process.Start(new ProcessStartInfo(Environment.ProcessPath!) { ArgumentList = { "--compile", folder, compiled } }))
                compiler.WaitForExit();
        // The watch starts once the content is written and compiled, so only opening and loading
        // count.
        var watch = Stopwatch.StartNew();
        AssetStore.Open(folder, isCompiled ? compiled : null);
        var count = AssetStore.LoadAll<EngineObject>("").Count;
        var time = watch.Elapsed.TotalMilliseconds;
        Directory.Delete(folder, recursive: true);
        File.Delete(compiled);
        // These are 400 windows and one Goods; its 2,400 entries are not in the count.
        return count == 401 ? time : double.NaN;
    }

    static string MakeContent(int windows)
    {
        var folder = Directory.CreateTempSubdirectory("cloverfold-data").FullName;
        for (var i = 0; i < windows; i++)
        {
            var text = new StringBuilder("rect: { anchor: center, size: 300 120 }\nImage: { Color: FFEEDD }\nColumnLayout: { Spacing: 8 }\nchildren:\n");
            for (var part = 0; part < 11; part++)
                text.Append($"  Part{part}:\n    rect: {{ anchor: top-left, at: {part * 20} -{part}, size: 20 30 }}\n")
                    .Append($"    Image: {{ Color: 4A25{part:00}, Fill: 0.{part + 1} }}\n    LayoutItem: {{ minWidth: {part}, flexibleWidth: 1 }}\n");
            File.WriteAllText(Path.Combine(folder, $"window{i}.yaml"), text.ToString());
        }
        var goods = new StringBuilder("!Goods\nentries:\n");
        // `i % 90 + 10` stays between 10 and 99, which keeps the tint at six digits. `next` points
        // back, as from Good5 to Good2, or from Good0 to itself, so the name it gives exists.
        for (var i = 0; i < windows * 6; i++)
            goods.Append($"  Good{i}:\n    id: {i}\n    level: {i % 40}\n    price: {i * 1.5}\n    time: 60\n    category: field\n    tint: 10{i % 90 + 10}30\n")
                .Append($"    needs: [ {{ name: Wheat, count: {i % 5} }}, {{ name: Water }} ]\n    next: Good{i / 2}\n");
        File.WriteAllText(Path.Combine(folder, "goods.yaml"), goods.ToString());
        return folder;
    }
}
