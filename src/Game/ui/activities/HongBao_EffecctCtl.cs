namespace Ostrel.Game;

/// <summary>The light of a red packet. It only marks the object.</summary>
public class HongBao_EffecctCtl : Component;
