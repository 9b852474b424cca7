@echo off
rem Builds the game if anything has changed, and opens it. "play --help" lists what it can be told. The first time takes a few minutes.
cd /d "%~dp0"
powershell -NoProfile -Command "$built = Get-Item src/Play/obj/built -ErrorAction Ignore; if (-not $built -or (Get-ChildItem src, tools, assets, Directory.*.props, global.json -Recurse -File | Where-Object { $_.LastWriteTime -gt $built.LastWriteTime -and $_.FullName -notmatch '[\\/](bin|obj)[\\/]' } | Select-Object -First 1)) { exit 1 }"
if errorlevel 1 (
    if not exist src\Play\obj mkdir src\Play\obj
    type nul > src\Play\obj\built.new
    dotnet publish src\Play -c Release -v quiet -p:PublishReadyToRun=true -o src\Play\bin\published || (pause & exit /b 1)
    move /y src\Play\obj\built.new src\Play\obj\built >nul
)
start "" src\Play\bin\published\Ostrel.exe %*
