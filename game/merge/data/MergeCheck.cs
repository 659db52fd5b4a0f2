namespace Vantor.Game;

/// <summary>Finds pieces and first boards that cannot work.</summary>
sealed class MergeCheck : ContentCheck
{
    public override string Rule => "Each merge piece has an item of its own and complete states, and each preset has a cell of its own on its board.";

    public override void Run(ContentReport report)
    {
        report.ForEach<ElementDatabase>((path, database) =>
        {
            var items = new HashSet<ItemData>();
            foreach (var element in database)
            {
                if (element.Item == null || !items.Add(element.Item))
                    report.Add(path, $"'{element.ObjectName}' needs an item that no other piece has");
                if (element.ElementTemplate is StateMergeElement piece && !IsComplete(piece.Machine?.States))
                    report.Add(path, $"'{element.ObjectName}' needs a machine that lists all its states, each with its _next");
            }
        });
        report.ForEach<EntityData>((path, type) =>
        {
            if (type.SerializedBahaviour is not MergeContext context)
                return;
            var cells = new HashSet<Int2>();
            foreach (var preset in context.Board.PresentElements)
                if (!context.Board.IsInside(preset.Position) || !cells.Add(preset.Position))
                    report.Add(path, $"the preset at {preset.Position} is outside the board or shares its cell");
        });
    }

    static bool IsComplete(List<MergeElementState> states) => states is { Count: > 0 } && states.TrueForAll(state => state switch
    {
        NextState step => states.Contains(step.Next),
        DelayState wait => states.Contains(wait.Next),
        _ => state != null,
    });
}
