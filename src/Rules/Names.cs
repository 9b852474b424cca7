// Short names for what stands in many signatures. The game takes this file over.
global using BehaviourID = Ostrel.LogicInfo.BehaviourID;
global using GridIndex = Ostrel.AstarDef.GridIndex;
global using MsgDir = Ostrel.LogicInfo.MsgDir;
global using MsgID = Ostrel.LogicInfo.MsgID;
global using MsgItem = Ostrel.LogicInfo.MsgItem;
global using MsgLevel = Ostrel.LogicInfo.MsgLevel;
global using OpListener = Ostrel.CommandLayer.OpListener;
global using RequestListener = Ostrel.CommandLayer.RequestListener;
global using ResponseListener = Ostrel.CommandLayer.ResponseListener;
global using UIResponseListener = Ostrel.CommandLayer.UIResponseListener;
global using V2 = Ostrel.AstarDef.V2;
