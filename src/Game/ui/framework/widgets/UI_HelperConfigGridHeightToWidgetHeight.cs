namespace Ostrel.Game;

/// <summary>Says of a grid that it is as high as the widget beside it. Templates read it; it does nothing by itself.</summary>
public class UI_HelperConfigGridHeightToWidgetHeight : Component;
