global using BehaviourID = Ostrel.Game.LogicInfo.BehaviourID;
global using GridIndex = Ostrel.Game.AstarDef.GridIndex;
global using KingPos = Ostrel.Game.KingBattle.KingPos;
global using MsgDir = Ostrel.Game.LogicInfo.MsgDir;
global using MsgID = Ostrel.Game.LogicInfo.MsgID;
global using MsgLevel = Ostrel.Game.LogicInfo.MsgLevel;
global using RequestListener = Ostrel.Game.CommandLayer.RequestListener;
global using V2 = Ostrel.Game.AstarDef.V2;
