namespace Vantor.Game;

public class ComponentRepairableSettings : ComponentSettings<ComponentRepairable>;
