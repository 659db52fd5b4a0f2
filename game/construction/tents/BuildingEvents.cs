namespace Vantor.Game;

/// <summary>Reports each building that is placed with an <see cref="EntityBuilder"/> to the statistics.</summary>
public static class BuildingEvents
{
    [AtStart(StartPhase.AfterFirstScene)]
    public static void SubscribeEvents() => EntityBuilder.OnGlobalConfirm += OnConfirm;

    static void OnConfirm(EntityBuilder builder, bool isConfirmed)
    {
        if (isConfirmed && !ReferenceEquals(builder, null) && builder.Entity is { } type)
            Statistics.SetEvent(StatEvent.EVENT, "BUY_" + type.Settings.Name, $"{type.ObjectName}_{EntityHelper.Count(type)}");
    }
}
