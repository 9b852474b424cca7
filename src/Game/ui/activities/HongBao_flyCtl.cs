namespace Ostrel.Game;

/// <summary>What flies out of a red packet. It only marks the object.</summary>
public class HongBao_flyCtl : Component;
