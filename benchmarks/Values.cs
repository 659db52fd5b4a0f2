using System.Diagnostics;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Cloverfold.Bench;

static class Values
{
    static double sink;

    [Figure("reading and writing a 1 MB save, against JsonNode", 1, "times")]
    static double Save()
    {
        var text = MakeSave();
        var ours = Median.Run(60, () =>
        {
            var read = Vantor.SDK.JsonObject.FromJson(text);
            Visit(read);
            sink += read.ToJson().Length;
        });
        var platform = Median.Run(60, () =>
        {
            var read = JsonNode.Parse(text);
            Visit(read);
            sink += read.ToJsonString().Length;
        });
        return ours / platform;
    }

    [Figure("a formula with three arguments", 1, "µs")]
    static double Formula()
    {
        const int times = 100_000;
        var formula = new Expression("floor(3 + L*0.1) + max(X, V) / 2");
        return 1e6 / times * Median.Run(60, () =>
        {
            for (var i = 0; i < times; i++)
                sink += formula.Evaluate(new("L", i), new("X", 2), new("V", 3));
        });
    }

    static string MakeSave()
    {
        var random = new Random(1);
        var buildings = new Vantor.SDK.JsonArray();
        for (var i = 0; i < 10_000; i++)
            buildings.Add(new Vantor.SDK.JsonObject
            {
                ["id"] = "building_" + random.Next(300), ["x"] = random.Next(200), ["y"] = random.Next(200), ["lvl"] = random.Next(20),
                ["e"] = 63_800_000_000 + random.Next(), ["c"] = Math.Round(random.NextDouble() * 1000, 2), ["on"] = true,
                ["n"] = i % 10 == 0 ? "Мельница" : "mill", ["jobs"] = new Vantor.SDK.JsonArray { "wheat", random.Next(1000) },
            });
        return new Vantor.SDK.JsonObject { ["list"] = buildings }.ToJson();
    }

    static void Visit(object value)
    {
        if (value is Vantor.SDK.JsonObject map)
            foreach (var item in map.Values)
                Visit(item);
        else if (value is Vantor.SDK.JsonArray list)
            foreach (var item in list)
                Visit(item);
        else
            sink += value is string text ? text.Length : value is long whole ? whole : value is double number ? number : 1;
    }

    static void Visit(JsonNode node)
    {
        if (node is System.Text.Json.Nodes.JsonObject map)
            foreach (var (_, item) in map)
                Visit(item);
        else if (node is System.Text.Json.Nodes.JsonArray list)
            foreach (var item in list)
                Visit(item);
        else
            sink += node.GetValueKind() switch
            {
                JsonValueKind.String => node.GetValue<string>().Length,
                JsonValueKind.Number => node.GetValue<double>(),
                _ => 1,
            };
    }
}
