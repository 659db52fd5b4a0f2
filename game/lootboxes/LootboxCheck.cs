namespace Vantor.Game;

/// <summary>Finds lootboxes that could never be opened because another one has their id.</summary>
sealed class LootboxCheck : ContentCheck
{
    public override string Rule => "Every lootbox has an id of its own.";

    public override void Run(ContentReport report) => report.ForEach<LootboxRecord>((path, record) =>
    {
        var found = LootboxData.GetLootboxRecord(record.id);
        if (found != null && found.name != record.name)
            report.Add(path, record, nameof(record.id), $"the lootbox {found.name} has the same id");
    });
}
